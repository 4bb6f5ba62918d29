module.exports = api => {
  api.cache(true)
  return {
    presets: [
      [
        'babel-preset-expo',
        {
          // The compiler would move small functions out of worklets, where the phone's UI thread can't call them.
          'react-compiler': {environment: {enableFunctionOutlining: false}},
        },
      ],
    ],
    // English texts stay in the code, so English needs no catalogue of its own.
    plugins: [['@lingui/babel-plugin-lingui-macro', {stripMessageField: false}]],
  }
}
