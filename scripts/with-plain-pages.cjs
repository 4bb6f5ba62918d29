const {readFile, writeFile} = require('node:fs/promises')
const {dirname, join} = require('node:path')
const {withDangerousMod} = require('expo/config-plugins')

const CLIENT = 'android/src/main/java/com/reactnativecommunity/webview/RNCWebChromeClient.java'
const ASKED = ['RECORD_AUDIO', 'CAMERA'].map(
  name => `androidPermission = Manifest.permission.${name};`,
)
const REFUSED = 'request.deny(); return;'

/**
 * No page in the app hears or sees anybody. The web view's library would hand the microphone and the camera to any
 * page that asks, as soon as the app itself may use them, and has no setting for it.
 */
module.exports = config =>
  withDangerousMod(config, [
    'android',
    async native => {
      const file = join(dirname(require.resolve('react-native-webview/package.json')), CLIENT)
      const source = await readFile(file, 'utf8')
      if (source.includes(REFUSED)) return native
      for (const line of ASKED) {
        if (!source.includes(line)) throw new Error(`The web view's client has no "${line}"`)
      }
      await writeFile(
        file,
        ASKED.reduce((text, line) => text.replace(line, REFUSED), source),
      )
      return native
    },
  ])
