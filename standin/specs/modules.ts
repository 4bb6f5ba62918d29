/*
 * Builds a table of native modules and their methods from the sources under node_modules. Older
 * libraries are read from their Java or Kotlin with patterns, newer ones from their specifications
 * with React Native's codegen parsers, and with a plainer pattern where those give up. Java is
 * read first, so that a specification of the same name replaces what was found there.
 */
import {globSync, readFileSync} from 'node:fs'
import {createRequire} from 'node:module'
import {join} from 'node:path'
import type {Any} from '../engine/realm'

/**
 * An ES module has no require of its own, and the parsers are loaded through this one only when a
 * specification is read.
 */
const require = createRequire(import.meta.url)

export interface Method {
  name: string
  /** The kind of each argument; one that may be left out ends with "?". */
  takes: string[]
  /** What it answers when nothing better is known. */
  gives: string
}

/** The methods of each native module, by its name. */
export type Specs = Record<string, Method[]>

const SPECS = [
  'react-native/src/private/**/Native*.js',
  '{@*/,}{react-native,llama}*/src/**/*.{ts,js}',
  '@stripe/stripe-react-native/src/specs/*.ts',
  '@react-native-async-storage/async-storage/src/Native*.ts',
]
const JAVA = '{@*/,}{react-native,llama}*/android/src/main/**/*.{java,kt}'

/** What the libraries say of their native halves: their specifications, and for older ones their Java. */
export function readSpecs(root: string): Specs {
  const modules = join(root, 'node_modules')
  const specs: Specs = {}
  const files = (pattern: string) =>
    globSync(pattern, {cwd: modules}).filter(
      file => !/\.d\.ts$|IOS\.js$|__tests__|node_modules/.test(file),
    )
  for (const file of files(JAVA))
    Object.assign(specs, fromJava(readFileSync(join(modules, file), 'utf8')))
  for (const file of SPECS.flatMap(files)) {
    const text = readFileSync(join(modules, file), 'utf8')
    // The name that counts is the one asked of the registry; a file that asks for none adds
    // nothing.
    const name = /TurboModuleRegistry\s*\.\s*get(?:Enforcing)?(?:<[^(]*>)?\(\s*['"](\w+)['"]/.exec(
      text,
    )?.[1]
    // If nothing can be read from the specification, the methods found in Java stay. Failing
    // those, an empty list still records that the module exists.
    if (name) specs[name] = fromSpec(join(modules, file), text) ?? specs[name] ?? []
  }
  return specs
}

/**
 * Answers undefined, not an empty list, when neither the parser nor the pattern finds methods, so
 * that the caller can fall back on Java.
 */
function fromSpec(file: string, text: string): Method[] | undefined {
  const isFlow = file.endsWith('.js')
  const {FlowParser} = require('@react-native/codegen/lib/parsers/flow/parser')
  const {TypeScriptParser} = require('@react-native/codegen/lib/parsers/typescript/parser')
  try {
    const schema = new (isFlow ? FlowParser : TypeScriptParser)().parseFile(file)
    // Only the first module of the schema is used; if there is none, the next line throws and the
    // pattern below takes over.
    const [module] = Object.values(schema.modules) as Any[]
    return module.spec.methods.map(({name, typeAnnotation}: Any) => {
      const {params, returnTypeAnnotation} = kindOf(typeAnnotation, true) as Any
      return {
        name,
        takes: params.map((one: Any) => kindOf(one.typeAnnotation) + (one.optional ? '?' : '')),
        gives: kindOf(returnTypeAnnotation),
      }
    })
  } catch {
    // Some are written more freely than the parser reads.
    const body = /interface Spec[^{]*\{([\s\S]*?)\n\}/.exec(text)?.[1] ?? ''
    // Only lines indented by exactly two spaces count, which keeps out the fields of nested
    // objects. Arguments aren't known this way, so the list is empty and the answer is "any".
    const names = [...body.matchAll(/^ {2}(?:readonly |\+)?(\w+)\??\s*[:(]/gm)]
    return names.length ? names.map(([, name]) => ({name, takes: [], gives: 'any'})) : undefined
  }
}

/**
 * Shortens a type to a word, with "?" if it may be null: a nullable NumberTypeAnnotation becomes
 * "number?". When the whole is asked for, it only takes off the nullable wrapping and returns the
 * node, as a method's parameters are needed.
 */
function kindOf(type: Any, isWhole = false): Any {
  if (type.type === 'NullableTypeAnnotation') {
    return isWhole ? kindOf(type.typeAnnotation, true) : `${kindOf(type.typeAnnotation)}?`
  }
  return isWhole ? type : type.type.replace('TypeAnnotation', '').toLowerCase()
}

/** Methods that older libraries mark for the app in their Java or Kotlin. */
function fromJava(text: string): Specs {
  if (!/ReactMethod/.test(text)) return {}
  const given = /getName\(\)[^{=]*(?:\{\s*return|=)\s*"?(\w+)/.exec(text)?.[1]
  if (!given) return {}
  // getName may return a constant: if the text sets that name to a string, the string is the
  // module's name, else what was returned is the name itself.
  const name =
    new RegExp(`\\b${given}\\s*(?::\\s*String)?\\s*=\\s*"(\\w+)"`).exec(text)?.[1] ?? given
  const methods = [
    ...text.matchAll(/@ReactMethod\b(?:\([^)]*\))?\s*(?:@\w+\s*)*([^({]*?)(\w+)\s*\(([^)]*)\)/g),
  ]
  // The promise is no argument for JavaScript, so it is dropped from the list and makes the answer
  // "promise": open(String url, Promise promise) takes ["any?"]. The kind stands before the
  // method's name, and only a boolean there is told apart.
  return {
    [name]: methods.map(([, kind, name, args]) => ({
      name,
      takes: args
        .split(',')
        .filter(arg => arg.trim() && !/Promise/.test(arg))
        .map(() => 'any?'),
      gives: /Promise/.test(args) ? 'promise' : /boolean/i.test(kind) ? 'boolean' : 'any',
    })),
  }
}
