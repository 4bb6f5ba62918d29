import type {Phone} from '../phone'

/** Signs in on the first page, and waits for the first tab. */
export async function signIn(
  {hand}: Phone,
  {handle, password}: {handle: string; password: string},
) {
  const door = await hand.see(/^(signInButton|gamesSignIn)\b/)
  // The games’ guests are welcomed first.
  if (door.props.testID === 'gamesSignIn') await hand.press('gamesSignIn')
  await hand.press('signInButton')
  await hand.write('loginUsernameInput', handle)
  await hand.write('loginPasswordInput', password)
  await hand.press('loginNextButton')
  await hand.until(() => !hand.byId('loggedOut'), 'The first tab', 30_000)
  await hand.rest()
}
