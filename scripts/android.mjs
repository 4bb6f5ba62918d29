/** `npm run android`: builds and opens the app on a connected phone or emulator; needs the Android SDK. */
import {install, makeNativeProject, orEnd, run, start} from './run.mjs'

await install()
// The phone reaches the sandbox's addresses of this machine through the cable.
for (const port of [8290, 8291, 8292, 8293, 8294]) {
  const {code} = await run('adb', ['reverse', `tcp:${port}`, `tcp:${port}`], {keep: true}).catch(
    () => ({code: 1}),
  )
  if (code !== 0) {
    console.error(
      'No phone answered. The Android SDK with "adb" and a connected phone or a running emulator are needed.',
    )
    process.exit(1)
  }
}
orEnd(await makeNativeProject())
const sandbox = start('tsx', ['sandbox/main.ts'])
const {code} = await run('expo', ['run:android'], {env: {EXPO_OFFLINE: ''}})
sandbox.kill()
process.exit(code)
