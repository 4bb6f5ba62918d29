/*
 * Sets up the globals that the app's script expects from its native host and runs app code on
 * Node's timers. Timers, scheduled work and module calls pass through guard, which stops them
 * after close and sends what they throw to report. From there an error reaches the app's own
 * ErrorUtils, or the fault list while there is none. The constructor has to finish before app code
 * is run, because that code looks these globals up.
 */
import {readFileSync} from 'node:fs'
import type {Faults} from './faults'
import {type Any, Realm} from './realm'

/** The app's script engine with what React Native's C++ half lays into it before the app is read. */
export class Engine {
  readonly realm = new Realm('app')
  readonly global = this.realm.global
  /**
   * Holds factories, not modules: the app registers a function, and call runs it at the first use.
   */
  readonly callable = new Map<string, () => Any>()
  private readonly modules = new Map<string, Any>()
  private readonly timers = new Map<number, NodeJS.Timeout>()
  private nextTimer = 1
  /** A promise that nobody watches is told to whom the app has named for it. */
  private onRejection?: (id: number, error: unknown) => void
  isClosed = false

  constructor(
    readonly faults: Faults,
    private readonly log: (level: number, message: string) => void,
  ) {
    const {realm} = this
    this.define({
      RN$Bridgeless: true,
      RN$useAlwaysAvailableJSErrorHandling: false,
      RN$isRuntimeReady: () => true,
      RN$hasHandledFatalException: () => false,
      RN$notifyOfFatalException: () => undefined,
      RN$inExceptionHandler: () => false,
      RN$handleException: () => false,
      RN$registerExceptionListener: () => undefined,
      RN$registerCallableModule: (name: string, module: () => Any) => {
        this.callable.set(name, module)
      },
      nativePerformanceNow: () => performance.now(),
      // The app passes the message first and the level second; log takes them the other way round.
      nativeLoggingHook: (message: string, level: number) => this.log(level, message),
      setTimeout: (run: Any, wait?: number, ...args: unknown[]) =>
        this.wait(run, wait, args, false),
      setInterval: (run: Any, wait?: number, ...args: unknown[]) =>
        this.wait(run, wait, args, true),
      clearTimeout: (id?: number) => this.stop(id),
      clearInterval: (id?: number) => this.stop(id),
      // A frame is a timer without delay. The time is read when the callback runs, not when it was
      // requested.
      requestAnimationFrame: (run: Any) => this.wait(() => run(performance.now()), 0, [], false),
      cancelAnimationFrame: (id?: number) => this.stop(id),
      nativeRuntimeScheduler: this.scheduler(),
      HermesInternal: {
        hasPromise: () => true,
        getRuntimeProperties: () => ({'OSS Release Version': 'for RN 0.88', Build: 'Release'}),
        getEpilogues: () => [],
        useEngineQueue: () => true,
        // Keeps the app's handler for rejected; until this is called, a rejection is just recorded
        // as a fault.
        enablePromiseRejectionTracker: (options: {onUnhandled: Engine['onRejection']}) => {
          this.onRejection = options.onUnhandled
        },
      },
    })
    realm.global.global = realm.global
    const classes = readFileSync(new URL('engine-classes.js', import.meta.url), 'utf8')
    // The script evaluates to a function, which is called at once with the text helpers from
    // below.
    realm.run(classes, 'native')(realm.give(texts()))
  }

  /**
   * Every value goes through realm.give before it becomes a global, so host functions and objects
   * reach the app in the form the realm makes of them.
   */
  define(values: Record<string, unknown>) {
    for (const [name, value] of Object.entries(values)) this.global[name] = this.realm.give(value)
  }

  /** Runs a part of the app as a phone does: what nothing catches there goes to the app's own handler. */
  guard(run: () => unknown) {
    // After close nothing of the app is run, and the caller gets undefined, as it does when the
    // run throws.
    if (this.isClosed) return
    try {
      return run()
    } catch (error) {
      this.report(error)
    }
  }

  /**
   * Once the app has installed ErrorUtils, nothing is recorded here; the fatal error is left to
   * that handler.
   */
  report(error: unknown) {
    const {ErrorUtils} = this.global
    if (ErrorUtils) ErrorUtils.reportFatalError(error)
    else this.faults.add('crash', error)
  }

  /**
   * The fault is noted first, so it is kept even if the app has no handler or its handler throws.
   */
  rejected(error: unknown) {
    this.faults.add('rejected', error)
    this.guard(() => this.onRejection?.(0, error))
  }

  /** Calls a module of the app by name, as the phone's side does to tell of something. */
  call(module: string, method: string, ...args: unknown[]) {
    const make = this.callable.get(module)
    if (!make) throw new Error(`No callable module ${module}`)
    // The factory runs once per name and its module is kept, so later calls meet the same object
    // and its state. It runs outside guard: what it throws goes to the caller.
    if (!this.modules.has(module)) this.modules.set(module, make())
    const object = this.modules.get(module)
    return this.guard(() => object[method](...args.map(arg => this.realm.give(arg))))
  }

  /** Tells listeners of the phone's events. */
  emit(event: string, ...args: unknown[]) {
    this.call('RCTDeviceEventEmitter', 'emit', event, ...args)
  }

  later(run: () => unknown, wait = 0) {
    this.wait(run, wait, [], false)
  }

  /** With the app ends what the phone did for it. */
  readonly onClose: (() => void)[] = []

  /**
   * The flag is set first, so that an onClose callback which calls back into the app finds guard
   * already shut.
   */
  close() {
    this.isClosed = true
    for (const end of this.onClose) end()
    for (const timer of this.timers.values()) clearTimeout(timer)
  }

  /**
   * Ids start at 1, so the 0 returned for something that isn't a function never names a timer. A
   * one-shot timer leaves the map before its callback runs; a repeated one stays until it is
   * stopped.
   */
  private wait(run: Any, wait = 0, args: unknown[], isRepeated: boolean) {
    if (typeof run !== 'function') return 0
    const id = this.nextTimer++
    const call = () => {
      if (!isRepeated) this.timers.delete(id)
      this.guard(() => run(...args))
    }
    this.timers.set(id, isRepeated ? setInterval(call, wait) : setTimeout(call, Math.max(0, wait)))
    return id
  }

  /**
   * Serves timeouts, intervals and frames alike, since Node's clearTimeout ends an interval too.
   * An unknown id does nothing.
   */
  private stop(id?: number) {
    clearTimeout(this.timers.get(id!))
    this.timers.delete(id!)
  }

  /** The order in which React works: what is urgent first, and each piece of work goes on where it stopped. */
  private scheduler() {
    // Milliseconds until a task is due, indexed by priority 1 to 5; index 0 is a filler.
    const WAITS = [0, 0, 250, 5000, 10000, 300000]
    interface Task {
      run: Any
      priority: number
      due: number
    }
    const tasks: Task[] = []
    let current = 3
    let isAwake = false
    const wake = () => {
      if (isAwake) return
      isAwake = true
      // At most one wake is pending, and each runs a single task, so timers and input get their
      // turn between tasks.
      setImmediate(work)
    }
    const work = () => {
      isAwake = false
      // The earliest due time wins, not the priority alone. A low task from 0 ms is due at 10000
      // and runs before a normal one queued at 6000, due at 11000. Equal times keep their order,
      // as the sort is stable.
      const [task] = tasks.sort((one, other) => one.due - other.due)
      if (!task || this.isClosed) return
      const {run, priority, due} = task
      current = priority
      // The argument tells the task whether its time has run out. A canceled task has no run, so
      // it is skipped here and removed below; one that throws is removed as well.
      const next = run && this.guard(() => run(performance.now() >= due))
      current = 3
      // A returned function is the rest of the work. It keeps its place and its old due time, so
      // long work isn't pushed back by newer tasks.
      if (typeof next === 'function') task.run = next
      else tasks.splice(tasks.indexOf(task), 1)
      if (tasks.length) wake()
    }
    return {
      unstable_ImmediatePriority: 1,
      unstable_UserBlockingPriority: 2,
      unstable_NormalPriority: 3,
      unstable_LowPriority: 4,
      unstable_IdlePriority: 5,
      unstable_scheduleCallback: (priority: number, run: Any) => {
        const task = {run, priority, due: performance.now() + WAITS[priority]}
        tasks.push(task)
        wake()
        // The handle is made with the app realm's own Object and carries the task, which is how
        // cancelCallback finds it.
        return this.realm.global.Object.assign(new this.realm.global.Object(), {task})
      },
      unstable_cancelCallback: ({task}: {task: Task}) => {
        task.run = null
      },
      // A running task should give way as soon as a task with a smaller priority number is in the
      // list.
      unstable_shouldYield: () => tasks.some(({priority}) => priority < current),
      unstable_requestPaint: () => undefined,
      unstable_now: () => performance.now(),
      unstable_getCurrentPriorityLevel: () => current,
    }
  }
}

function texts() {
  // Keyed weakly by the app's decoder object, so a host decoder can go when that object does.
  const decoders = new WeakMap<object, TextDecoder>()
  return {
    // The copy gives the bytes a buffer of their own; a small Buffer may be a slice of Node's
    // shared pool.
    encode: (text: string) => new Uint8Array(Buffer.from(text, 'utf8')),
    decoder: (object: Any) =>
      void decoders.set(
        object,
        new TextDecoder(object.encoding, {fatal: object.fatal, ignoreBOM: object.ignoreBOM}),
      ),
    // Needs decoder to have been called for the object. One host decoder serves its successive
    // calls, so a character split between two chunks is completed by the second when stream is
    // true.
    decode: (object: Any, bytes: Any, stream: boolean) =>
      decoders.get(object)!.decode(bytes, {stream}),
    atob: (text: string) => atob(text),
    btoa: (text: string) => btoa(text),
  }
}
