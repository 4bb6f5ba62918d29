module.exports = api => {
  const isPhone = api.caller(caller => caller?.name === 'metro' && caller.platform !== 'web')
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
    plugins: [
      // English texts stay in the code, so English needs no catalogue of its own.
      ['@lingui/babel-plugin-lingui-macro', {stripMessageField: false}],
      ...(isPhone ? [plainViews] : []),
    ],
  }
}

/**
 * On a phone `View` is a component of its own round the system's view: it reads the web's names of some properties.
 * A view that is written without these is the system's own: a fifth of all that a new page draws is such views.
 */
function plainViews({types: t}) {
  const READ_BY_VIEW = /^(aria-.*|accessibilityState|accessibilityValue|id|tabIndex)$/
  const isText = path => path.isJSXElement() && /Text$/.test(path.node.openingElement.name.name)
  // A `View` in a text also tells the texts in it that they stand by themselves.
  const isPlain = opening =>
    opening.node.attributes.every(({name}) => name && !READ_BY_VIEW.test(name.name)) &&
    !opening.findParent(isText)

  const change = ({scope}) => {
    const view = scope.getBinding('View')
    const imported = view?.path.parentPath
    if (!imported?.isImportDeclaration() || imported.node.source.value !== 'react-native') return
    const openings = view.referencePaths.map(({parentPath}) => parentPath)
    const plain = openings.filter(path => path.isJSXOpeningElement() && isPlain(path))
    if (!plain.length) return
    const own = scope.generateUid('PlainView')
    for (const {parent} of plain) {
      for (const tag of [parent.openingElement, parent.closingElement]) {
        if (tag) tag.name = t.jsxIdentifier(own)
      }
    }
    const system = t.identifier('unstable_NativeView')
    imported.pushContainer('specifiers', t.importSpecifier(t.identifier(own), system))
  }
  return {visitor: {Program: change}}
}
