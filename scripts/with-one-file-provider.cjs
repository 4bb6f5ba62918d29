const {mkdir, writeFile} = require('node:fs/promises')
const {join} = require('node:path')
const {AndroidConfig, withAndroidManifest, withDangerousMod} = require('expo/config-plugins')

/** The folders that the two libraries lend files from, under their own names for them. */
const PATHS = `<?xml version="1.0" encoding="utf-8"?>
<paths>
  <external-path name="shared" path="." />
  <cache-path name="stripe_exports" path="stripe-exports/" />
</paths>
`

/**
 * The card sheet and the web view each bring a provider of files, and both ask for theirs by one name, under
 * which the phone finds a single one: it serves them both.
 */
module.exports = config => {
  const withProvider = withAndroidManifest(config, native => {
    const {manifest} = AndroidConfig.Manifest.ensureToolsAvailable(native.modResults)
    const [application] = manifest.application
    application.provider = [
      ...(application.provider ?? []),
      {$: {'android:name': 'com.reactnativestripesdk.StripeFileProvider', 'tools:node': 'remove'}},
      {
        $: {
          'android:name': 'com.reactnativecommunity.webview.RNCWebViewFileProvider',
          'android:authorities': `\${applicationId}.fileprovider`,
        },
        'meta-data': [
          {
            $: {
              'android:name': 'android.support.FILE_PROVIDER_PATHS',
              'android:resource': '@xml/lent_files',
              'tools:replace': 'android:resource',
            },
          },
        ],
      },
    ]
    return native
  })
  return withDangerousMod(withProvider, [
    'android',
    async native => {
      const folder = join(native.modRequest.platformProjectRoot, 'app/src/main/res/xml')
      await mkdir(folder, {recursive: true})
      await writeFile(join(folder, 'lent_files.xml'), PATHS)
      return native
    },
  ])
}
