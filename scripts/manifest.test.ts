import {execFile} from 'node:child_process'
import {globSync, readdirSync, readFileSync} from 'node:fs'
import {promisify} from 'node:util'
import {beforeAll, expect, test, vi} from 'vitest'

type Named = {$: Record<string, string>}
type Filter = {data?: Named[]}
type Entry = Named & {'intent-filter'?: Filter[]}

interface Manifest {
  application: [
    Named & {activity: Entry[]; 'activity-alias': Entry[]; service: Named[]; provider?: Named[]},
  ]
  'uses-permission': Named[]
}

/** As it is made for an edition, before the libraries' own manifests are merged into it. */
async function readManifest(edition: string): Promise<Manifest> {
  const {stdout} = await promisify(execFile)(
    process.execPath,
    ['node_modules/expo/bin/cli', 'config', '--type', 'introspect', '--json'],
    {env: {...process.env, APP_EDITION: edition, EXPO_OFFLINE: '1', EXPO_NO_DOTENV: '1'}},
  )
  return JSON.parse(stdout)._internal.modResults.android.manifest.manifest
}

const manifests: {[edition: string]: Manifest} = {}
let application: Manifest['application'][0]
beforeAll(async () => {
  const read = async (edition: string) => {
    manifests[edition] = await readManifest(edition)
  }
  await Promise.all(['main', 'games'].map(read))
  ;[application] = manifests.main.application
})

const fullName = (name: string) => (name.includes('.') ? name : `android.permission.${name}`)

test.each(['main', 'games'])('the %s edition asks for what it uses alone', async edition => {
  vi.stubEnv('APP_EDITION', edition)
  vi.resetModules()
  const {permissions} = await import('../app.config')
  const told = manifests[edition]['uses-permission'].map(({$}) => $)
  const asked = told.filter($ => $['tools:node'] !== 'remove').map($ => $['android:name'])
  expect(asked.sort()).toEqual(permissions.map(fullName).sort())

  // What a library would add by itself is either wanted or refused, by its name.
  const decided = told.map($ => $['android:name'])
  const undecided = globSync('node_modules/{*,@*/*}/android/src/main/AndroidManifest.xml').flatMap(
    file => {
      const brought = readFileSync(file, 'utf8').matchAll(/<uses-permission[^>]*?name="([^"]+)"/g)
      return [...brought]
        .filter(([, name]) => !decided.includes(name))
        .map(([, name]) => [file, name])
    },
  )
  expect(undecided).toEqual([])
})

test.each(['main', 'games'])('the %s edition brings no service that it may not run', edition => {
  const [{service}] = manifests[edition].application
  const isRemoved = (name: string) =>
    service.some(({$}) => $['tools:node'] === 'remove' && $['android:name'].endsWith(name))
  const asked = manifests[edition]['uses-permission']
    .filter(({$}) => $['tools:node'] !== 'remove')
    .map(({$}) => $['android:name'].replaceAll('_', '').toLowerCase())
  const services = globSync('node_modules/{*,@*/*}/android/src/main/AndroidManifest.xml').flatMap(
    file => [...readFileSync(file, 'utf8').matchAll(/<service[^>]*>/g)].map(([text]) => text),
  )
  const typed = services.flatMap(text => {
    const type = /foregroundServiceType="(\w+)"/.exec(text)?.[1]
    return type ? [{type, name: /name="([^"]+)"/.exec(text)![1]}] : []
  })
  expect(typed.length).toBeGreaterThan(0)
  const may = ({type}: {type: string}) =>
    asked.some(name => name.endsWith(`foregroundservice${type.toLowerCase()}`))
  expect(typed.filter(one => !may(one) && !isRemoved(one.name))).toEqual([])
})

test('the phone leaves the reading direction to the app', () => {
  expect(application.$).toMatchObject({
    'android:supportsRtl': 'false',
    'android:allowBackup': 'false',
  })
})

test('the phone finds one provider of files under each name', () => {
  const libraries = globSync('node_modules/{*,@*/*}/android/src/main/AndroidManifest.xml')
  const refused = (application.provider ?? [])
    .filter(({$}) => $['tools:node'] === 'remove')
    .map(({$}) => $['android:name'])
  const names = libraries.flatMap(file =>
    [...readFileSync(file, 'utf8').matchAll(/<provider[^>]*>/g)]
      .filter(([provider]) => !refused.some(name => provider.includes(`"${name}"`)))
      .map(([provider]) => provider.match(/authorities="([^"]+)"/)?.[1]),
  )
  expect(names.length).toBeGreaterThan(3)
  expect(new Set(names).size).toBe(names.length)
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
})
