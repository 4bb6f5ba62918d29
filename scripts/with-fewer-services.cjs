const {AndroidConfig, withAndroidManifest} = require('expo/config-plugins')

/** Services that libraries would bring, by their names, for what this app never does with them. */
module.exports = (config, names) =>
  withAndroidManifest(config, native => {
    const {manifest} = AndroidConfig.Manifest.ensureToolsAvailable(native.modResults)
    const [application] = manifest.application
    application.service = [
      ...(application.service ?? []),
      ...names.map(name => ({$: {'android:name': name, 'tools:node': 'remove'}})),
    ]
    return native
  })
