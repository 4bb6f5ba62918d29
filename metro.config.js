const {getDefaultConfig} = require('expo/metro-config')
const {readdirSync} = require('node:fs')
const {join} = require('node:path')

const config = getDefaultConfig(__dirname)
config.transformer.babelTransformerPath = require.resolve('@lingui/metro-transformer/expo')

/**
 * Their parts ask for each other many thousand times as a page opens, so each keeps hold of those that it names. What
 * gathers them doesn't: it would load them all at the start.
 */
const BUSY = [
  'node_modules/react-native',
  'node_modules/react-native-reanimated',
  'node_modules/@react-navigation/core',
  'node_modules/@shopify/flash-list',
]
/** Of these all parts are there when the first page opens. */
const BUSY_FROM_THE_START = [
  'node_modules/react-native-worklets',
  'node_modules/@tanstack/query-core',
  'node_modules/@tanstack/react-query',
  'src/components/kit',
  'src/components/Text',
  'src/components/theme',
  'src/locale',
  'src/state/language',
]
/** What nearly every page of the app's own asks for, whoever asks. */
const SHARED = [
  'react',
  'react/jsx-runtime',
  'react/compiler-runtime',
  'react-native',
  'react-native-reanimated',
  '@lingui/core',
  '@lingui/react',
  '@tanstack/react-query',
  '@/base/values',
  '@/components/Text/Text',
  '@/components/kit/direction',
  '@/components/theme',
  '@/lib/api/mirvak/wire',
  '@/state/session',
]
const filesOf = name =>
  readdirSync(join(__dirname, name), {recursive: true}).map(file => join(__dirname, name, file))
const holding = [
  ...BUSY.flatMap(filesOf).filter(file => !/\bindex\.[^/\\]*$/.test(file)),
  ...BUSY_FROM_THE_START.flatMap(filesOf),
]
// Any other module runs when it is first needed, not when the app starts.
config.transformer.getTransformOptions = async () => ({
  transform: {
    experimentalImportSupport: true,
    nonInlinedRequires: SHARED,
    inlineRequires: {blockList: Object.fromEntries(holding.map(file => [file, true]))},
  },
})
config.resolver.sourceExts.push('po', 'pot')

/** Whatever asks for one of these gets the app's own, which alone asks for the library. */
const OWN = {
  '@react-native/normalize-colors': join(__dirname, 'src/platform/colors.ts'),
  color: join(__dirname, 'src/platform/mixed-colors.ts'),
}
config.resolver.resolveRequest = (context, name, platform) =>
  Object.hasOwn(OWN, name) && context.originModulePath !== OWN[name]
    ? {type: 'sourceFile', filePath: OWN[name]}
    : context.resolveRequest(context, name, platform)

const followedBy = (text, module) => {
  const [{data, ...output}] = module.output
  return {...module, output: [{...output, data: {...data, code: data.code + text}}]}
}
/**
 * Of nine thousand modules the first page needs some thirteen hundred. So none is made known as the app starts: each
 * is a case of one function, which is asked for it when it is first needed. What stands between two modules stands at
 * the end of a line, where it moves nothing of which source maps tell.
 */
function defineOnDemand(scripts, graph, idOf) {
  const modules = [...graph.dependencies.values()].map(one => ({id: idOf(one.path), one}))
  modules.sort((a, b) => a.id - b.id)
  const cases = modules.map(({id}) => `case ${id}:`)
  const begin = `;__registerSegment(0,__define);function __define(__id){switch(__id){${cases[0]}`
  const ends = [...cases.slice(1).map(next => `break;${next}`), '}}']
  const dependencies = new Map(modules.map(({one}, at) => [one.path, followedBy(ends[at], one)]))
  return [[...scripts.slice(0, -1), followedBy(begin, scripts.at(-1))], {...graph, dependencies}]
}
const {customSerializer} = config.serializer
config.serializer.customSerializer = (entry, scripts, graph, options) => {
  const isPhone = !options.dev && graph.transformOptions.platform !== 'web'
  const parts = isPhone ? defineOnDemand(scripts, graph, options.createModuleId) : [scripts, graph]
  return customSerializer(entry, ...parts, options)
}

module.exports = config
