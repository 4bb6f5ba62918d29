import {execFileSync} from 'node:child_process'
import {expect, test} from 'vitest'

test('the phone leaves the reading direction to the app', () => {
  const answer = execFileSync(
    process.execPath,
    ['node_modules/expo/bin/cli', 'config', '--type', 'introspect', '--json'],
    {encoding: 'utf8', env: {...process.env, EXPO_OFFLINE: '1', EXPO_NO_DOTENV: '1'}},
  )
  const {android} = JSON.parse(answer)._internal.modResults
  const [application] = android.manifest.manifest.application
  expect(application.$).toMatchObject({
    'android:supportsRtl': 'false',
    'android:allowBackup': 'false',
  })
})
