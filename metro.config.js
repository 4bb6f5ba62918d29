const {getDefaultConfig} = require('expo/metro-config')
const {join} = require('node:path')

const config = getDefaultConfig(__dirname)
config.transformer.babelTransformerPath = require.resolve('@lingui/metro-transformer/expo')
// A module runs when it is first needed, not when the app starts.
config.transformer.getTransformOptions = async () => ({
  transform: {experimentalImportSupport: true, inlineRequires: true},
})
config.resolver.sourceExts.push('po', 'pot')

// Whatever reads colors reads them with the one that remembers them.
const colors = join(__dirname, 'src/platform/colors.ts')
config.resolver.resolveRequest = (context, name, platform) =>
  name === '@react-native/normalize-colors' && context.originModulePath !== colors
    ? {type: 'sourceFile', filePath: colors}
    : context.resolveRequest(context, name, platform)

module.exports = config
