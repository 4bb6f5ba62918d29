import type {Phone} from '../phone'

/** Signs in on the first page, and waits for the first tab. */
export async function signIn(
  {hand}: Phone,
  {handle, password}: {handle: string; password: string},
) {
  await hand.press(/^(signInButton|gamesSignIn)\b/)
  await hand.write('loginUsernameInput', handle)
  await hand.write('loginPasswordInput', password)
  await hand.press('loginNextButton')
  await hand.until(() => !hand.byId('loggedOut'), 'The first tab', 30_000)
  await hand.rest()
}
