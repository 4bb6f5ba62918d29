/**
 * Libraries named by the caller are kept out by two edits of the Gradle settings, one for each way
 * of autolinking: the command for React Native gets its arguments, and Expo's modules get a list.
 */
const {withSettingsGradle} = require('expo/config-plugins')

const COMMAND = 'ex.autolinkLibrariesFromCommand(expoAutolinking.rnConfigCommand'
const MODULES = 'expoAutolinking.useExpoModules()'

/** Libraries that stand in `package.json` for the other edition: nothing of them comes into this one. */
module.exports = (config, names) =>
  withSettingsGradle(config, native => {
    const {contents} = native.modResults
    const list = `[${names.map(name => `'${name}'`).join(', ')}]`
    const excluded = `expoAutolinking.exclude = ${list}`
    if (contents.includes(excluded)) return native
    for (const line of [COMMAND, MODULES]) {
      if (!contents.includes(line)) throw new Error(`The settings of Gradle have no "${line}"`)
    }
    // Names a and b add --exclude a --exclude b; Expo's list is set before its modules are taken
    // in.
    native.modResults.contents = contents
      .replace(COMMAND, `${COMMAND} + ${list}.collectMany { ['--exclude', it] }`)
      .replace(MODULES, `${excluded}\n${MODULES}`)
    return native
  })
