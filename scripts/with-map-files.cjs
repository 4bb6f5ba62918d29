const {copyFile, mkdir} = require('node:fs/promises')
const {dirname, join} = require('node:path')
const {withDangerousMod} = require('expo/config-plugins')

const FILES = ['maplibre-gl.js', 'maplibre-gl.css']

/** The page that is the app's map draws with files of the app's own: they lie among its assets. */
module.exports = config =>
  withDangerousMod(config, [
    'android',
    async native => {
      const from = dirname(require.resolve('maplibre-gl/dist/maplibre-gl.js'))
      const to = join(native.modRequest.platformProjectRoot, 'app/src/main/assets/map')
      await mkdir(to, {recursive: true})
      for (const file of FILES) await copyFile(join(from, file), join(to, file))
      return native
    },
  ])
