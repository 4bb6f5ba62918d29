const {withMainActivity} = require('expo/config-plugins')

const IMPORTS = 'import android.os.Bundle'
const MORE = `import android.content.Intent
${IMPORTS}
import expo.modules.notifications.notifications.NotificationManager`
const CREATE = 'override fun onCreate(savedInstanceState: Bundle?) {'
const ON_NEW = 'override fun onNewIntent(intent: Intent) {'
const FROM_HISTORY = '(intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0'

/**
 * A phone that has ended the app in somebody's pocket starts it again with the link or push that once opened
 * it, and hands over the one that was tapped just now before any script runs to hear it. So the old one is
 * forgotten here, and the new one kept for whoever asks what the app was opened by. A push that the system
 * itself has shown is told to its library, which else hears of none before the app has loaded.
 */
module.exports = config =>
  withMainActivity(config, native => {
    const {contents} = native.modResults
    if (contents.includes(ON_NEW)) return native
    for (const line of [IMPORTS, CREATE]) {
      if (!contents.includes(line)) throw new Error(`The main activity has no "${line}"`)
    }
    native.modResults.contents = contents.replace(IMPORTS, MORE).replace(
      CREATE,
      `${ON_NEW}
    setIntent(intent)
    super.onNewIntent(intent)
    val extras = intent.extras ?: return
    if (extras.containsKey("google.message_id")) NotificationManager.onNotificationResponseFromExtras(extras)
  }

  ${CREATE}
    if (savedInstanceState != null || ${FROM_HISTORY}) {
      intent = Intent(Intent.ACTION_MAIN)
    }`,
    )
    return native
  })
