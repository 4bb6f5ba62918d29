import type {Engine} from '../engine/engine'
import {type Any, Realm} from '../engine/realm'
import {Bridge, hold} from './bridge'
import {type Carried, carriedIn} from './carried'

const FRAME_MS = 16
/** Both threads make these in one way. */
const SAME = [
  ...['String', 'Number', 'Boolean', 'BigInt', 'Undefined', 'Null'],
  ...['Object', 'HostObject', 'Worklet', 'Array'],
]

/** The script engine of the phone's UI thread, and how functions and values get there. */
export class Worklets {
  readonly ui = new Realm('UI')
  unpackers: string[] = []
  private isClosed = false

  constructor(readonly engine: Engine) {}

  /** What the library's native module answers. */
  readonly module = {
    installTurboModule: () => {
      this.engine.global.__workletsModuleProxy = new Bridge(this, this.engine.realm).proxy()
      this.engine.define({__RUNTIME_KIND: 1, __RUNTIME_NAME: 'RN', _WORKLET: false})
      return true
    },
    prepareBundleMode: () => true,
    toggleSlowAnimationsOnUIRuntime: () => false,
    start: () => {
      this.begin()
      return true
    },
  }

  close() {
    this.isClosed = true
  }

  /** Runs a carried worklet on the UI thread; nothing catches there, so an error ends the app. */
  run(worklet: Carried, ...args: Any[]) {
    if (this.isClosed) return
    try {
      return worklet.in(this.ui)(...args.map(arg => this.ui.give(arg)))
    } catch (error) {
      this.crashed(error)
    }
  }

  carried = carriedIn

  crashed = (error: Any) => {
    const message = `on the UI thread: ${error?.message ?? error}`
    this.engine.faults.add('crash', {message, stack: error?.stack})
  }

  private begin() {
    const {ui} = this
    const {global} = ui
    global.global = global
    const set = (values: Record<string, unknown>) => {
      for (const [name, value] of Object.entries(values)) global[name] = ui.give(value)
    }
    set({
      __RUNTIME_KIND: 2,
      __RUNTIME_NAME: 'UI',
      _WORKLET: true,
      __DEV__: false,
      _log: () => undefined,
      _toString: (value: unknown) => String(value),
      performance: {now: () => performance.now()},
      HermesInternal: {enqueueJob: (run: Any) => queueMicrotask(() => this.onThread(run))},
      __drainMicrotasks: () => undefined,
      __nativeRequestAnimationFrame: (run: Any) => {
        if (this.isClosed) return
        setTimeout(() => this.onThread(() => run(performance.now())), FRAME_MS).unref()
      },
    })
    const proxy = new Bridge(this, ui).proxy()
    global.__workletsModuleProxy = proxy
    for (const kind of SAME)
      global[`_createSerializable${kind}`] = proxy[`createSerializable${kind}`]
    global._createSerializableSynchronizable = ui.native((value: Any) => hold(ui, carriedIn(value)))
    for (const code of this.unpackers) ui.run(code, 'unpacker')()
  }

  /** Does something on the UI thread. */
  onThread = (run: () => unknown) => {
    if (this.isClosed) return
    try {
      run()
    } catch (error) {
      this.crashed(error)
    }
  }
}
