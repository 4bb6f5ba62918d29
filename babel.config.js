module.exports = api => {
  api.cache(true)
  return {
    presets: ['babel-preset-expo'],
    // English texts stay in the code, so English needs no catalogue of its own.
    plugins: [['@lingui/babel-plugin-lingui-macro', {stripMessageField: false}]],
  }
}
