/*
 * Makes the functions with which one script engine packs values for another and sends work across.
 * Packing returns an empty holder object whose native state is a Carried; the value itself is
 * built when that Carried is opened in a realm. The scheduling and running methods take such
 * holders, open them in the realm where the work runs and call the result. proxy gathers all
 * groups of methods and wraps each one for the realm it serves.
 */
import {nativeState} from '../engine/native-state'
import type {Any, Realm} from '../engine/realm'
import {Carried, carriedIn, Remote} from './carried'
import type {Worklets} from './worklets'

type Methods = Record<string, (...args: Any[]) => Any>
type Entries = [string, Carried][]

/**
 * Properties must have been packed before their object: carriedIn throws for a bare value other
 * than undefined.
 */
const entriesOf = (object: Any): Entries =>
  Object.keys(object).map(key => [key, carriedIn(object[key])])
const listOf = (values: Any): Carried[] => [...values].map(value => carriedIn(value))

/**
 * Uses the target's own Object, so the result has that realm's prototype. A native state is passed
 * on as the same reference, not copied.
 */
function objectOf(to: Realm, all: Entries, state?: Any) {
  const made = new to.global.Object()
  for (const [key, value] of all) made[key] = value.in(to)
  if (state) nativeState.set(made, state)
  return made
}

/**
 * The holder has no properties. Its link to the value exists only in nativeState, where carriedIn
 * looks for it.
 */
export function hold(realm: Realm, carried: Carried) {
  const holder = new realm.global.Object()
  nativeState.set(holder, carried)
  return holder
}

/** The value that several engines read and write, and an unpacked one where it never changes. */
const boxes = new WeakMap<Carried, {value: Any}>()
const opened = (value: Any, to: Realm) => {
  // Only synchronizables have a box, so another kind of holder fails here.
  const {value: kept} = boxes.get(carriedIn(value))!
  return kept instanceof Carried ? kept.in(to) : kept
}

/** The functions through which the library's JavaScript hands values over, as one engine has them. */
export class Bridge {
  constructor(
    private readonly worklets: Worklets,
    private readonly from: Realm,
  ) {}

  proxy() {
    const proxy = new this.from.global.Object()
    const methods = {
      ...this.plain(),
      ...this.objects(),
      ...this.lists(),
      ...this.custom(),
      ...this.shared(),
      ...this.calls(),
      ...this.runs(),
      ...this.runtime(),
    }
    for (const [name, method] of Object.entries(methods)) proxy[name] = this.from.native(method)
    return proxy
  }

  /**
   * With isKept, a realm gets the same result each time it opens the value; without it, a new one.
   * The list is for callers that need the packed elements one by one, such as scheduleOnUI.
   */
  private hold(kind: string, make: (to: Realm) => Any, isKept = false, list: Carried[] = []) {
    return hold(this.from, new Carried(kind, make, isKept, list))
  }

  private plain(): Methods {
    // Hands over the value as it is, so for host objects and array buffers both sides hold the
    // same object.
    const same = (value: Any) => this.hold('plain', () => value)
    return {
      createSerializableString: same,
      createSerializableNumber: same,
      createSerializableBoolean: same,
      createSerializableBigInt: same,
      createSerializableUndefined: () => same(undefined),
      createSerializableNull: () => same(null),
      createSerializableHostObject: same,
      createSerializableArrayBuffer: same,
      // Errors, patterns and views are rebuilt with the target's own classes, so that instanceof
      // works there. A view is laid over the buffer it was given, not over a copy.
      createSerializableError: (name, message, stack) =>
        this.hold('error', to => Object.assign(new to.global.Error(message), {name, stack})),
      createSerializableRegExp: (pattern, flags) =>
        this.hold('regexp', to => new to.global.RegExp(pattern, flags)),
      createSerializableArrayBufferView: (type, buffer, offset, length) =>
        this.hold('view', to => new to.global[type](buffer, offset, length)),
    }
  }

  private objects(): Methods {
    const object = (value: Any, isKept: boolean, source?: Any) => {
      // The properties are looked up now, so one that isn't packed fails here and not later in the
      // other realm.
      const all = entriesOf(value)
      const state = source && nativeState.get(source)
      return this.hold('object', to => objectOf(to, all, state), isKept)
    }
    return {
      createSerializableObject: object,
      createSerializableTurboModuleLike: value => object(value, false),
      // Passes on the native state of the source, so the rebuilt object is still known by it.
      createSerializableLEGACY: (value, source) => object(value, false, source),
      createSerializableWorklet: value => {
        const all = entriesOf(value)
        // The target's unpacker turns the plain object into something callable. Because it is
        // kept, repeated runs in one realm use the same function and see what earlier runs changed
        // in it.
        const make = (to: Realm) => to.global.__valueUnpacker(objectOf(to, all), 'Worklet')
        return this.hold('worklet', make, true)
      },
      createSerializableNonWorkletFunction: (fun, name) =>
        hold(this.from, new Remote(this.from, fun, name ?? '')),
    }
  }

  private lists(): Methods {
    return {
      createSerializableArray: (values, isKept) => {
        // Also stored as the list of the Carried, since scheduleOnRN and scheduleOnUI read
        // arguments from there without opening the array.
        const list = listOf(values)
        const make = (to: Realm) => to.global.Array.from(list, (one: Carried) => one.in(to))
        return this.hold('array', make, !!isKept, list)
      },
      // Keys and values belong together by position, so both lists must have the same order and
      // length.
      createSerializableMap: (keys, values) => {
        const [one, other] = [listOf(keys), listOf(values)]
        const make = (to: Realm) =>
          new to.global.Map(one.map((key, at) => [key.in(to), other[at].in(to)]))
        return this.hold('map', make)
      },
      createSerializableSet: values => {
        const list = listOf(values)
        return this.hold('set', to => new to.global.Set(list.map(one => one.in(to))))
      },
    }
  }

  /** Kinds of values that the app itself teaches the library. */
  private custom(): Methods {
    const {ui} = this.worklets
    return {
      createCustomSerializable: (data, type) => {
        const carried = carriedIn(data)
        const make = (to: Realm) => to.global.__customSerializableUnpacker(carried.in(to), type)
        return this.hold('custom', make)
      },
      registerCustomSerializable: (determine, pack, unpack, type) => {
        // All three must be worklets, or open throws. They are opened in the UI realm, because the
        // registry they go into lives there; registering a type again replaces its entry.
        const [one, other, third] = [determine, pack, unpack].map(fun => this.open(fun).in(ui))
        const entry = {determine: one, pack: other, unpack: third}
        ui.global.__customSerializationRegistry[type] = Object.assign(new ui.global.Object(), entry)
      },
    }
  }

  /** Values that live in one place, and are read from both. */
  private shared(): Methods {
    const {ui} = this.worklets
    return {
      createShareable: (_host, initial, isNow, decorateHost, decorateGuest) => {
        const [first, host, guest] = [initial, decorateHost, decorateGuest].map(one =>
          carriedIn(one),
        )
        let value: Any
        // The one real value lives in the UI realm and is made on first use, or right away with
        // isNow. Later openings there return the same one.
        const own = () => (value ??= ui.global.__shareableHostUnpacker(first.in(ui), host.in(ui)))
        if (isNow) own()
        // Other realms get a guest built around a holder of this same Carried, so a guest leads
        // back to the one value. The callback may name carried because it runs only after the
        // assignment.
        const carried: Carried = new Carried('shareable', to =>
          to === ui
            ? own()
            : to.global.__shareableGuestUnpacker(2, hold(to, carried), guest.in(to)),
        )
        return hold(this.from, carried)
      },
      createSynchronizable: (value, isFixed) => {
        const carried: Carried = new Carried('synchronizable', to =>
          to.global.__synchronizableUnpacker(hold(to, carried), isFixed),
        )
        // A fixed value is stored bare and read as it is; the other kind stays packed, so that
        // each realm opens it for itself.
        boxes.set(carried, {value: isFixed ? value : carriedIn(value)})
        return hold(this.from, carried)
      },
      synchronizableGetDirty: value => opened(value, this.from),
      synchronizableGetBlocking: value => opened(value, this.from),
      synchronizableSetBlocking: (value, next) => {
        const box = boxes.get(carriedIn(value))!
        // Keeps the form that the box already has: a packed box takes the packed content of next,
        // a bare one takes next itself.
        box.value = box.value instanceof Carried ? carriedIn(next) : next
      },
      synchronizableSetDirty: (value, next) => {
        boxes.get(carriedIn(value))!.value = next
      },
      synchronizableLock: () => undefined,
      synchronizableUnlock: () => undefined,
    }
  }

  /** From the UI thread back to the app. */
  private calls(): Methods {
    const {engine, crashed} = this.worklets
    return {
      scheduleOnRN: (fun, args) => {
        // Read before the job is queued, so arguments that aren't packed fail at the caller.
        const list = args === undefined ? [] : carriedIn(args).list
        const remote = nativeState.get(fun)
        if (!(remote instanceof Remote)) {
          const problem = `Locally defined function passed to scheduleOnRN (${fun.name}).`
          throw new Error(`[Worklets] ${problem}`)
        }
        const {realm} = engine
        // Function and arguments are opened inside the job, in the app's realm. A packed array of
        // 1 and 2 becomes a call with two arguments.
        engine.later(() => remote.in(realm)(...list.map(one => one.in(realm))))
      },
      handlePromise: (settle, value) => {
        const remote = nativeState.get(settle)
        const carried = carriedIn(value)
        // A settle function that belongs to this realm is called at once. One from elsewhere waits
        // for its turn and gets the value opened in its home realm.
        if (!(remote instanceof Remote)) return settle(carried.in(this.from))
        engine.later(() => remote.fun(carried.in(remote.home)))
      },
      reportFatalErrorOnJS: (message, stack) => crashed({message, stack}),
    }
  }

  private open(worklet: Any) {
    // Returns the Carried and not the function, so the caller still chooses the realm. Packed
    // arrays and remote functions are refused.
    const carried = carriedIn(worklet)
    if (carried.kind === 'worklet') return carried
    throw new Error('[Worklets] Only worklets can be executed on UI runtime.')
  }

  /** From the app to the UI thread. */
  private runs(): Methods {
    const {ui, onThread} = this.worklets
    // setImmediate lets the running script finish first, so work sent later never starts inside
    // the call that sent it.
    const later = (run: () => void) => setImmediate(() => onThread(run))
    // The worklet must pack its own result, which is then opened for the caller; a result of
    // undefined passes as it is.
    const runSync = (worklet: Any) => carriedIn(this.open(worklet).in(ui)()).in(this.from)
    // The check for a worklet is made inside the job, so a wrong kind throws there and not at the
    // caller.
    const runLater = (worklet: Any) => void later(() => this.open(worklet).in(ui)())
    return {
      scheduleOnUI: (worklets, args) => {
        // The two lists run in parallel. Jobs a and b with arguments [1] and [2, 3] become a(1)
        // and b(2, 3), in that order and in one turn.
        const [jobs, lists] = [carriedIn(worklets).list, carriedIn(args).list]
        later(() => {
          for (const [at, job] of jobs.entries()) {
            job.in(ui)(...lists[at].list.map(one => one.in(ui)))
          }
        })
      },
      runOnUISync: runSync,
      // The runtime is ignored here and in the next three: work for a runtime of the app's own
      // runs in the UI realm too.
      runOnRuntimeSync: (_runtime, worklet) => runSync(worklet),
      runOnRuntimeSyncWithId: (_id, worklet) => runSync(worklet),
      scheduleOnRuntime: (_runtime, worklet) => runLater(worklet),
      scheduleOnRuntimeWithId: (_id, worklet) => runLater(worklet),
    }
  }

  private runtime(): Methods {
    return {
      loadUnpackersWithCode: (...codes) => {
        // The codes come in groups of three and the first of each group is kept: positions 0, 3, 6
        // and so on.
        this.worklets.unpackers = codes.filter((_, at) => at % 3 === 0)
      },
      createWorkletRuntime: name => ({name, runtimeId: 3}),
      getStaticFeatureFlag: () => false,
      setDynamicFeatureFlag: () => undefined,
      isRuntimeAlive: () => true,
      getCurrentThreadId: () => this.from.name,
      getUIRuntimeHolder: () => ({}),
      getUISchedulerHolder: () => ({}),
    }
  }
}
