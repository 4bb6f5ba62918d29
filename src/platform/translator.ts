import {getApplicationIconAsync, startActivityAsync} from 'expo-intent-launcher'

const PACKAGE = 'com.google.android.apps.translate'

/** Hands a text to the phone's translator, which shows it over the app. Fails where there is none. */
export async function openTranslator(text: string) {
  if (!(await getApplicationIconAsync(PACKAGE))) throw new Error('Translate app not installed')
  await startActivityAsync('android.intent.action.PROCESS_TEXT', {
    type: 'text/plain',
    extra: {
      'android.intent.extra.PROCESS_TEXT': text,
      'android.intent.extra.PROCESS_TEXT_READONLY': true,
    },
  })
}
