const {getDefaultConfig} = require('expo/metro-config')

const config = getDefaultConfig(__dirname)
config.transformer.babelTransformerPath = require.resolve('@lingui/metro-transformer/expo')
// A module runs when it is first needed, not when the app starts.
config.transformer.getTransformOptions = async () => ({
  transform: {experimentalImportSupport: true, inlineRequires: true},
})
config.resolver.sourceExts.push('po', 'pot')

module.exports = config
