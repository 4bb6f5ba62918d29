const {withMainActivity} = require('expo/config-plugins')

const ON_OLD_PHONES = 'Build.VERSION.SDK_INT <= Build.VERSION_CODES.R'
const ON_FIRST_SCREEN = 'isTaskRoot'

/**
 * Back on the first screen puts the app aside, and a talk goes on. Newer phones do so by themselves, but only
 * where the app was started from the home screen: one that a link or a push has started would be ended.
 */
module.exports = config =>
  withMainActivity(config, native => {
    const {contents} = native.modResults
    if (contents.includes(ON_FIRST_SCREEN)) return native
    if (!contents.includes(ON_OLD_PHONES)) {
      throw new Error(
        `The main activity handles Back in another way: "${ON_OLD_PHONES}" is not there`,
      )
    }
    native.modResults.contents = contents.replace(ON_OLD_PHONES, ON_FIRST_SCREEN)
    return native
  })
