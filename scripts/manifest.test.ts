import {execFileSync} from 'node:child_process'
import {readdirSync} from 'node:fs'
import {beforeAll, expect, test} from 'vitest'

type Named = {$: Record<string, string>}
type Filter = {data?: Named[]}
type Entry = Named & {'intent-filter'?: Filter[]}

let application: Named & {activity: Entry[]; 'activity-alias': Entry[]; service: Named[]}
let permissions: string[]
beforeAll(() => {
  const answer = execFileSync(
    process.execPath,
    ['node_modules/expo/bin/cli', 'config', '--type', 'introspect', '--json'],
    {encoding: 'utf8', env: {...process.env, EXPO_OFFLINE: '1', EXPO_NO_DOTENV: '1'}},
  )
  const {android} = JSON.parse(answer)._internal.modResults
  const {manifest} = android.manifest
  ;[application] = manifest.application
  permissions = manifest['uses-permission'].map(({$}: Named) => $['android:name'])
})

test('the phone leaves the reading direction to the app', () => {
  expect(application.$).toMatchObject({
    'android:supportsRtl': 'false',
    'android:allowBackup': 'false',
  })
})

test('the app has an entry for each other icon, which takes its links as the first one does', () => {
  const entries = application['activity-alias']
  const pictures = readdirSync('assets/app-icons').filter(name => !name.includes('core_classic'))
  expect(
    entries.map(({$}) => `${$['android:icon'].replace('@mipmap/ic_launcher_', '')}.png`).sort(),
  ).toEqual(pictures.map(name => name.replace('android_icon_', '')).sort())
  for (const entry of entries) {
    expect(entry.$['android:name']).toMatch(/^\.MainActivity([A-Z][a-z]+)+$/)
    const links = entry['intent-filter']?.flatMap(({data = []}) => data.map(({$}) => $))
    expect(links).toContainEqual({'android:scheme': 'mirvak'})
    expect(links).toContainEqual(expect.objectContaining({'android:pathPrefix': '/product/'}))
  }
})

test.each([
  ['a voice of the library', 'AudioControlsService', 'mediaPlayback'],
  ['a talk', 'app.notifee.core.ForegroundService', 'mediaPlayback|microphone'],
])('%s goes on while the phone is locked', (_, service, types) => {
  expect(application.service).toContainEqual(
    expect.objectContaining({
      $: expect.objectContaining({
        'android:name': expect.stringContaining(service),
        'android:foregroundServiceType': types,
      }),
    }),
  )
  for (const type of ['MEDIA_PLAYBACK', 'MICROPHONE']) {
    expect(permissions).toContain(`android.permission.FOREGROUND_SERVICE_${type}`)
  }
})
