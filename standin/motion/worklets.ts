import type {Engine} from '../engine/engine'
import {nativeState} from '../engine/native-state'
import {type Any, Realm} from '../engine/realm'

/** A value on its way from one script engine to another. */
class Carried {
  private readonly opened = new Map<Realm, Any>()

  constructor(
    readonly kind: string,
    private readonly make: (to: Realm) => Any,
    /** The other engine has it once: what is changed there stays changed. */
    private readonly isKept = false,
    readonly list: Carried[] = [],
  ) {}

  in(to: Realm) {
    if (!this.isKept) return this.make(to)
    if (!this.opened.has(to)) this.opened.set(to, this.make(to))
    return this.opened.get(to)
  }
}

/** A function that stays in the engine where it was written. */
class Remote extends Carried {
  constructor(
    readonly home: Realm,
    readonly fun: Any,
    name: string,
  ) {
    super('remote', to => {
      if (to === home) return fun
      const guard = to.global.__remoteFunctionUnpacker(name || undefined)
      nativeState.set(guard, this)
      return guard
    })
  }
}

/** The gaps of a list stay gaps. */
const GAP = new Carried('plain', () => undefined)

function carriedIn(value: Any, problem = 'The value is no Serializable'): Carried {
  if (value === undefined) return GAP
  const carried = value !== null && nativeState.get(value)
  if (!(carried instanceof Carried)) throw new Error(`[Worklets] ${problem}`)
  return carried
}

const FRAME_MS = 16

/** The script engine of the phone's UI thread, and how functions and values get there. */
export class Worklets {
  readonly ui = new Realm('UI')
  private unpackers: string[] = []
  private isClosed = false

  constructor(private readonly engine: Engine) {}

  /** What the library's native module answers. */
  readonly module = {
    installTurboModule: () => {
      this.engine.global.__workletsModuleProxy = this.proxy(this.engine.realm)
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

  private crashed(error: Any) {
    this.engine.faults.add('crash', {
      message: `on the UI thread: ${error?.message ?? error}`,
      stack: error?.stack,
    })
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
    const proxy = this.proxy(ui)
    global.__workletsModuleProxy = proxy
    const same = [
      'String',
      'Number',
      'Boolean',
      'BigInt',
      'Undefined',
      'Null',
      'Object',
      'HostObject',
      'Worklet',
      'Array',
    ]
    for (const kind of same)
      global[`_createSerializable${kind}`] = proxy[`createSerializable${kind}`]
    global._createSerializableSynchronizable = ui.native((value: Any) =>
      this.hold(ui, carriedIn(value)),
    )
    for (const code of this.unpackers) ui.run(code, 'unpacker')()
  }

  /** Does something on the UI thread. */
  onThread(run: () => unknown) {
    if (this.isClosed) return
    try {
      run()
    } catch (error) {
      this.crashed(error)
    }
  }

  private hold(realm: Realm, carried: Carried) {
    const holder = new realm.global.Object()
    nativeState.set(holder, carried)
    return holder
  }

  /** The functions through which the library's JavaScript hands values over, as one engine has them. */
  private proxy(from: Realm) {
    const hold = (kind: string, make: (to: Realm) => Any, isKept = false, list: Carried[] = []) =>
      this.hold(from, new Carried(kind, make, isKept, list))
    const plain = (value: Any) => hold('plain', () => value)
    const entries = (object: Any) =>
      Object.keys(object).map(key => [key, carriedIn(object[key])] as [string, Carried])
    const object = (to: Realm, all: [string, Carried][], state?: Any) => {
      const made = new to.global.Object()
      for (const [key, value] of all) made[key] = value.in(to)
      if (state) nativeState.set(made, state)
      return made
    }
    const listOf = (values: Any) => [...values].map(value => carriedIn(value))
    const later = (run: () => void) => setImmediate(() => this.onThread(run))
    const open = (worklet: Any) => {
      const carried = carriedIn(worklet)
      if (carried.kind !== 'worklet')
        throw new Error('[Worklets] Only worklets can be executed on UI runtime.')
      return carried
    }
    const runSync = (worklet: Any) => carriedIn(open(worklet).in(this.ui)()).in(from)

    const methods: Record<string, (...args: Any[]) => Any> = {
      loadUnpackersWithCode: (...codes) => {
        this.unpackers = codes.filter((_, at) => at % 3 === 0)
      },
      createSerializableString: plain,
      createSerializableNumber: plain,
      createSerializableBoolean: plain,
      createSerializableBigInt: plain,
      createSerializableUndefined: () => plain(undefined),
      createSerializableNull: () => plain(null),
      createSerializableHostObject: plain,
      createSerializableObject: (value, isKept, source) => {
        const all = entries(value)
        const state = source && nativeState.get(source)
        return hold('object', to => object(to, all, state), isKept)
      },
      createSerializableTurboModuleLike: value => {
        const all = entries(value)
        return hold('object', to => object(to, all))
      },
      createSerializableWorklet: value => {
        const all = entries(value)
        return hold('worklet', to => to.global.__valueUnpacker(object(to, all), 'Worklet'), true)
      },
      createSerializableNonWorkletFunction: (fun, name) =>
        this.hold(from, new Remote(from, fun, name ?? '')),
      createSerializableArray: (values, isKept) => {
        const list = listOf(values)
        const make = (to: Realm) => to.global.Array.from(list, (one: Carried) => one.in(to))
        return hold('array', make, !!isKept, list)
      },
      createSerializableMap: (keys, values) => {
        const [one, other] = [listOf(keys), listOf(values)]
        return hold(
          'map',
          to => new to.global.Map(one.map((key, at) => [key.in(to), other[at].in(to)])),
        )
      },
      createSerializableSet: values => {
        const list = listOf(values)
        return hold('set', to => new to.global.Set(list.map(one => one.in(to))))
      },
      createSerializableError: (name, message, stack) =>
        hold('error', to => Object.assign(new to.global.Error(message), {name, stack})),
      createSerializableRegExp: (pattern, flags) =>
        hold('regexp', to => new to.global.RegExp(pattern, flags)),
      createSerializableArrayBuffer: buffer => plain(buffer),
      createSerializableArrayBufferView: (type, buffer, offset, length) =>
        hold('view', to => new to.global[type](buffer, offset, length)),
      createCustomSerializable: (data, type) => {
        const carried = carriedIn(data)
        return hold('custom', to => to.global.__customSerializableUnpacker(carried.in(to), type))
      },
      registerCustomSerializable: (determine, pack, unpack, type) => {
        const {ui} = this
        const entry = {
          determine: open(determine).in(ui),
          pack: open(pack).in(ui),
          unpack: open(unpack).in(ui),
        }
        ui.global.__customSerializationRegistry[type] = Object.assign(new ui.global.Object(), entry)
      },
      createSerializableLEGACY: (value, source) => {
        const all = entries(value)
        return hold('object', to => object(to, all, source && nativeState.get(source)))
      },
      createShareable: (_host, initial, isNow, decorateHost, decorateGuest) => {
        const [first, host, guest] = [initial, decorateHost, decorateGuest].map(one =>
          carriedIn(one),
        )
        const {ui} = this
        let value: Any
        const own = () => (value ??= ui.global.__shareableHostUnpacker(first.in(ui), host.in(ui)))
        if (isNow) own()
        const carried: Carried = new Carried('shareable', to =>
          to === ui
            ? own()
            : to.global.__shareableGuestUnpacker(2, this.hold(to, carried), guest.in(to)),
        )
        return this.hold(from, carried)
      },
      scheduleOnRN: (fun, args) => {
        const list = args === undefined ? [] : carriedIn(args).list
        const remote = nativeState.get(fun)
        if (!(remote instanceof Remote)) {
          throw new Error(
            `[Worklets] Locally defined function passed to scheduleOnRN (${fun.name}).`,
          )
        }
        const {realm} = this.engine
        this.engine.later(() => remote.in(realm)(...list.map(one => one.in(realm))))
      },
      scheduleOnUI: (worklets, args) => {
        const [jobs, lists] = [carriedIn(worklets).list, carriedIn(args).list]
        later(() => {
          for (const [at, job] of jobs.entries()) {
            job.in(this.ui)(...lists[at].list.map(one => one.in(this.ui)))
          }
        })
      },
      runOnUISync: runSync,
      runOnRuntimeSync: (_runtime, worklet) => runSync(worklet),
      runOnRuntimeSyncWithId: (_id, worklet) => runSync(worklet),
      scheduleOnRuntime: (_runtime, worklet) => void later(() => open(worklet).in(this.ui)()),
      scheduleOnRuntimeWithId: (_id, worklet) => void later(() => open(worklet).in(this.ui)()),
      createWorkletRuntime: name => ({name, runtimeId: 3}),
      handlePromise: (settle, value) => {
        const remote = nativeState.get(settle)
        const carried = carriedIn(value)
        if (!(remote instanceof Remote)) return settle(carried.in(from))
        this.engine.later(() => remote.fun(carried.in(remote.home)))
      },
      reportFatalErrorOnJS: (message, stack) => this.crashed({message, stack}),
      createSynchronizable: (value, isFixed) => {
        const box = {value: isFixed ? value : carriedIn(value)}
        const carried: Carried = new Carried('synchronizable', to =>
          to.global.__synchronizableUnpacker(this.hold(to, carried), isFixed),
        )
        boxes.set(carried, box)
        return this.hold(from, carried)
      },
      synchronizableGetDirty: value => opened(value, from),
      synchronizableGetBlocking: value => opened(value, from),
      synchronizableSetBlocking: (value, next) => {
        const box = boxes.get(carriedIn(value))!
        box.value = box.value instanceof Carried ? carriedIn(next) : next
      },
      synchronizableSetDirty: (value, next) => {
        boxes.get(carriedIn(value))!.value = next
      },
      synchronizableLock: () => undefined,
      synchronizableUnlock: () => undefined,
      getStaticFeatureFlag: () => false,
      setDynamicFeatureFlag: () => undefined,
      isRuntimeAlive: () => true,
      getCurrentThreadId: () => from.name,
      getUIRuntimeHolder: () => ({}),
      getUISchedulerHolder: () => ({}),
    }
    const proxy = new from.global.Object()
    for (const [name, method] of Object.entries(methods)) proxy[name] = from.native(method)
    return proxy
  }
}

const boxes = new WeakMap<Carried, {value: Any}>()
const opened = (value: Any, to: Realm) => {
  const {value: kept} = boxes.get(carriedIn(value))!
  return kept instanceof Carried ? kept.in(to) : kept
}
