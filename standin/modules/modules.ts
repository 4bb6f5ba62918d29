/*
 * Makes the native modules that scripts reach through the global nativeModuleProxy. A read on that
 * proxy goes to get, which builds the module on first request from its spec and its given answers,
 * and keeps it. A call of a spec method is first checked by faultOf, then answered by the given
 * function of the same name, or else by a default for its return type, which is counted in vague.
 */
import type {Engine} from '../engine/engine'
import type {Any} from '../engine/realm'
import type {Method, Specs} from '../specs/modules'

/** Methods and constants of a native module, as far as the app needs their answers. */
export type Given = Record<string, Any>

/** Libraries ask for these on the other system only. */
const ELSEWHERE = new Set([
  'AccessibilityManager',
  'ActionSheetManager',
  'AlertManager',
  'DevLoadingView',
  'DevMenu',
  'DevSettings',
  'KeyboardObserver',
  'LinkingManager',
  'LogBox',
  'NativeAnimatedTurboModule',
  'OnrampSdk',
  'PushNotificationManager',
  'RedBox',
  'SampleTurboModule',
  'SettingsManager',
])

/**
 * Each default is one instance, handed out again whenever its type is asked for. A type name
 * without an entry here gives undefined.
 */
const ANSWERS: Record<string, unknown> = {
  boolean: false,
  number: 0,
  double: 0,
  float: 0,
  int32: 0,
  string: '',
  array: [],
  object: {},
  genericobject: {},
  typealias: {},
  promise: Promise.resolve(null),
}

/**
 * A kind that is missing here takes whatever it gets. Arrays pass as objects too, since typeof
 * calls both 'object'; null never gets this far, because faultOf settles it earlier.
 */
const isKind: Record<string, (value: unknown) => boolean> = {
  boolean: value => typeof value === 'boolean',
  number: value => typeof value === 'number',
  double: value => typeof value === 'number',
  float: value => typeof value === 'number',
  int32: value => typeof value === 'number',
  string: value => typeof value === 'string',
  array: Array.isArray,
  function: value => typeof value === 'function',
  object: value => typeof value === 'object',
  genericobject: value => typeof value === 'object',
}

/** All native modules: each has the methods of its library, and takes what those take. */
export class NativeModules {
  private readonly made = new Map<string, Any>()
  /** What was answered in a general way only. */
  readonly vague = new Map<string, number>()

  constructor(
    private readonly engine: Engine,
    private readonly specs: Specs,
    private readonly given: Record<string, Given>,
  ) {
    // A symbol becomes text here, so a read with one looks up a name such as
    // 'Symbol(Symbol.iterator)' instead of throwing.
    const get = (_: object, name: string | symbol) => this.get(String(name))
    engine.global.nativeModuleProxy = new Proxy(new engine.global.Object(), {get})
  }

  get(name: string) {
    // A module is known if it has a spec, given answers or both. The others answer null, and so
    // does a name in ELSEWHERE even when a spec exists for it.
    if (ELSEWHERE.has(name) || !(name in this.specs || name in this.given)) return null
    if (!this.made.has(name)) this.made.set(name, this.make(name))
    return this.made.get(name)
  }

  private make(name: string) {
    const module = new this.engine.global.Object()
    const given = this.given[name] ?? {}
    const methods: Method[] = this.specs[name] ?? []
    for (const method of methods) {
      module[method.name] = this.engine.realm.native((...args: Any[]) => {
        // Those in C++ read their arguments more freely.
        const fault = !name.endsWith('Cxx') && faultOf(name, method, args)
        // If refuse returns, the call is still answered below.
        if (fault) this.engine.faults.refuse(fault)
        if (method.name in given) return given[method.name](...args)
        const id = `${name}.${method.name}`
        this.vague.set(id, (this.vague.get(id) ?? 0) + 1)
        // The mark of a nullable type is cut off before the lookup, so 'number?' answers 0 just as
        // 'number' does.
        return ANSWERS[method.gives.replace('?', '')]
      })
    }
    for (const [key, value] of Object.entries(given)) {
      // Spec methods keep their checking wrapper, which calls the given function itself; only the
      // remaining names are put in directly.
      if (!(key in module)) module[key] = this.engine.realm.give(value)
    }
    return module
  }
}

/** Why the phone's Java doesn't take a call. */
function faultOf(module: string, {name, takes}: Method, args: unknown[]) {
  const id = `TurboModule method "${module}.${name}"`
  // One parameter of type 'any?' switches the count check off for the whole method. Otherwise two
  // expected and one passed is a fault.
  if (takes.length !== args.length && !takes.some(one => one === 'any?')) {
    return `${id} called with ${args.length} arguments (expected argument count: ${takes.length}).`
  }
  for (const [at, take] of takes.entries()) {
    const kind = take.replaceAll('?', '')
    const value = args[at]
    // Null and undefined are refused only for a primitive without a question mark: 'number'
    // refuses null, while 'number?' and 'string' take it.
    const isPrimitive = /boolean|number|double|float|int32/.test(kind) && !take.endsWith('?')
    const fits =
      value === undefined || value === null ? !isPrimitive : !isKind[kind] || isKind[kind](value)
    if (!fits) return `${id} wants ${kind} as argument ${at}, but got ${typeof value}`
  }
}
