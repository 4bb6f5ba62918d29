/*
 * Learns from library sources which native views exist and what their properties take, and checks
 * a view's properties against that. View managers in Java and Kotlin are read with patterns and
 * joined along their parent classes; TypeScript components are then laid over them. The result
 * maps a view's name to its properties, and faultsOf turns a mismatch into a sentence. What
 * couldn't be read is left out of the table, so an unknown property brings no fault, while an
 * unknown view does.
 */
import {globSync, readFileSync} from 'node:fs'
import {createRequire} from 'node:module'
import {join} from 'node:path'
import type {Any} from '../engine/realm'

const require = createRequire(import.meta.url)

/** What a property takes: a kind of value, or the only words that it may be. */
type Takes = 'number' | 'boolean' | 'string' | 'array' | 'object' | (string | number)[]
export type ViewSpecs = Map<string, Map<string, Takes>>

const MANAGERS =
  '{react-native/ReactAndroid,{@*/,}react-native-*/android,@*/*/android}/src/**/*.{java,kt}'
const COMPONENTS = '{@*/,}{react-native,stripe}*/src/**/*NativeComponent.{ts,js}'

const KINDS: [RegExp, Takes][] = [
  [/^(float|int|double|integer|int32|long)$/i, 'number'],
  [/^boolean$/i, 'boolean'],
  [/^string$/i, 'string'],
  [/^(readable)?array$/i, 'array'],
  [/^(readablemap|object)$/i, 'object'],
]
/**
 * The same patterns serve Java, Kotlin and codegen names, so Float, int and Int32 are all
 * "number". A type that fits none gives undefined, and its property is left out.
 */
const kindOf = (type: string) => KINDS.find(([pattern]) => pattern.test(type))?.[1]

/**
 * The name is missing when none could be read, as with a shared parent class. Such a manager is
 * kept for what others inherit from it, but makes no view of its own.
 */
interface Manager {
  name?: string
  parent?: string
  props: [string, Takes][]
}

/** Reads which views the phone has, and what they take: a phone ends the app at anything else. */
export function readViews(root: string): ViewSpecs {
  const modules = join(root, 'node_modules')
  const managers = readManagers(modules)
  const base = managers.get('BaseViewManager')!.props
  // Climbs from class to parent until one isn't in the table, and starts from the base properties
  // there. A class's own come last, and since a Map keeps the last value for a key, the nearest
  // class wins.
  const all = ({parent, props}: Manager): [string, Takes][] => {
    const above = parent && managers.get(parent)
    return [...(above ? all(above) : base), ...props]
  }
  const views: ViewSpecs = new Map()
  for (const one of managers.values()) if (one.name) views.set(one.name, new Map(all(one)))
  for (const [name, props] of readComponents(modules)) {
    // A view that a manager has already described keeps those properties, with the component's own
    // in front; one that is new starts from the base.
    views.set(name, new Map([...(views.get(name) ?? base), ...props]))
  }
  return views
}

function readManagers(modules: string) {
  const texts = globSync(MANAGERS, {cwd: modules})
    .filter(file => !/\/(test|androidTest)\//.test(file))
    .map(file => readFileSync(join(modules, file), 'utf8'))
  // Quotes stay on the values, so that textOf can tell a text from the name of another constant.
  const constantsIn = (text: string) =>
    [...text.matchAll(/\b([A-Z_]+)(?::\s*String)?\s*=\s*("[^"]*"|[\w.]+)/g)].map(
      ([, name, value]) => [name, value] as const,
    )
  // A manager may use constants of another file, so all files are searched for them before any
  // manager is read.
  const everywhere = new Map(texts.flatMap(constantsIn))
  const managers = new Map<string, Manager>()
  for (const text of texts) {
    const found = /\bclass (\w*Manager\w*)\b[^{]*?(?:extends|:)\s*(\w+)/.exec(text)
    if (!found) continue
    const own = new Map(constantsIn(text))
    // Follows a constant to its text: Props.OPACITY is cut to OPACITY, found as "opacity" in
    // quotes, and returned without them. The file's own constants go before those of others, as
    // the same name can be used in many. A name that leads to itself ends the search.
    const textOf = (word?: string): string | undefined => {
      if (!word || word.startsWith('"')) return word?.slice(1, -1)
      const name = word.split('.').at(-1)!
      const next = own.get(name) ?? everywhere.get(name)
      return next === word ? undefined : textOf(next)
    }
    const mark = /@ReactProp\s*\(([^)]*)\)[\s\S]*?(?:fun|void)\s+\w+\s*\(([\s\S]*?)\)\s*(?:\{|=|:)/g
    // A property is kept only if both its name and its kind are known. With a customType the
    // setter's argument isn't taken as a sign of what JavaScript gives, so it isn't checked.
    const props = [...text.matchAll(mark)].flatMap(([, given, list]): [string, Takes][] => {
      const name = textOf(/name\s*=\s*("[^"]+"|[\w.]+)/.exec(given)?.[1])
      const kind = /customType/.test(given) ? undefined : kindOf(typeOf(list))
      return name && kind ? [[name, kind]] : []
    })
    const named = /getName\(\)[^{=]*(?:\{\s*return|=)\s*("[^"]+"|[\w.]+)/.exec(text)?.[1]
    const module = /@ReactModule\(\s*(?:name\s*=\s*)?("[^"]+"|[\w.]+)/.exec(text)?.[1]
    managers.set(found[1], {name: textOf(named) ?? textOf(module), parent: found[2], props})
  }
  return managers
}

/** The type of a setter's last argument, in Java or in Kotlin. */
function typeOf(list: string) {
  const last = list
    .split(',')
    .at(-1)!
    .trim()
    .replace(/@\w+(\([^)]*\))?\s*/g, '')
  // Kotlin puts the type after a colon and Java before the name: "value: Float?" gives "Float",
  // and "float opacity" gives "float".
  const type = last.includes(':') ? last.split(':')[1].trim() : (last.split(/\s+/).at(-2) ?? '')
  return type.replace(/\?$/, '')
}

/** Newer libraries say in TypeScript what their views take. */
function readComponents(modules: string): [string, [string, Takes][]][] {
  const {TypeScriptParser} = require('@react-native/codegen/lib/parsers/typescript/parser')
  return globSync(COMPONENTS, {cwd: modules}).flatMap(file => {
    let schema: Any
    try {
      schema = new TypeScriptParser().parseFile(join(modules, file))
    } catch {
      // A file that the parser can't read adds no views, and the rest are still read.
      return []
    }
    const all = (Object.values(schema.modules) as Any[]).flatMap(({components = {}}) =>
      Object.entries(components),
    )
    return all.map(([view, {props}]: Any): [string, [string, Takes][]] => [
      view,
      props.flatMap(({name, typeAnnotation: {type, options}}: Any) => {
        // If the type lists its options, those words are the check; otherwise its kind is.
        const takes = options ?? kindOf(type.replace('TypeAnnotation', ''))
        return takes ? [[name, takes]] : []
      }),
    ])
  })
}

/** Expo's own, and the parts of texts. */
const OTHERS = /^(ViewManagerAdapter_|RCT(Virtual|Raw)Text$)/

/** Says what is wrong with a view's properties, as the phone would find it. */
export function faultsOf(specs: ViewSpecs, view: string, props: Record<string, Any>): string[] {
  // The newer names leave the prefix out.
  const spec = specs.get(view) ?? specs.get(`RCT${view}`)
  if (!spec) return OTHERS.test(view) ? [] : [`the phone has no view ${view}`]
  const faults: string[] = []
  for (const [name, value] of Object.entries(props)) {
    // Null and undefined mean that the property isn't set, so they fit any type.
    if (value === null || value === undefined) continue
    const takes = spec.get(name)
    // A list of words is an object to typeof, while the kinds are strings, which tells the two
    // apart.
    if (typeof takes === 'object') {
      if (!takes.includes(value)) faults.push(`${view}.${name} can't be ${JSON.stringify(value)}`)
    } else if (takes) {
      const kind = Array.isArray(value) ? 'array' : typeof value
      if (kind !== takes)
        faults.push(`${view}.${name} is ${kind} ${JSON.stringify(value)}, not ${takes}`)
      // NaN and Infinity are numbers to typeof and pass the check of kind, so they need one of
      // their own.
      if (kind === 'number' && !Number.isFinite(value)) faults.push(`${view}.${name} is ${value}`)
    }
  }
  const {accessibilityRole: role, accessibilityState: state, transform} = props
  if (role && !ROLES.has(String(role).toUpperCase())) faults.push(`no accessibilityRole ${role}`)
  for (const name of ['expanded', 'selected']) {
    // Here only undefined counts as not set: null is a fault, unlike for the properties above.
    if (state && name in state && state[name] !== undefined && typeof state[name] !== 'boolean') {
      faults.push(`accessibilityState.${name} is ${state[name]}`)
    }
  }
  if (Array.isArray(transform)) {
    for (const one of transform) {
      for (const [name, value] of Object.entries(one)) {
        // Only numbers are looked at, so a text such as "45deg" passes.
        if (typeof value === 'number' && !Number.isFinite(value))
          faults.push(`transform ${name} is ${value}`)
      }
    }
  }
  return faults
}

/**
 * Roles are compared in capitals, so "button" and "BUTTON" both fit. It may stand below faultsOf,
 * as it is read only when that is called.
 */
const ROLES = new Set(
  (
    'NONE BUTTON DROPDOWNLIST TOGGLEBUTTON LINK SEARCH IMAGE IMAGEBUTTON KEYBOARDKEY TEXT ADJUSTABLE SUMMARY ' +
    'HEADER ALERT CHECKBOX COMBOBOX MENU MENUBAR MENUITEM PROGRESSBAR RADIO RADIOGROUP SCROLLBAR SPINBUTTON ' +
    'SWITCH TAB TABBAR TABLIST TIMER LIST GRID PAGER SCROLLVIEW HORIZONTALSCROLLVIEW VIEWGROUP WEBVIEW ' +
    'DRAWERLAYOUT SLIDINGDRAWER ICONMENU TOOLBAR'
  ).split(' '),
)
