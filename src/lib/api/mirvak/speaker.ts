import {getMirvakApiClient, MirvakApiClient} from './client'

/**
 * Speaks for one account to the end, also once somebody else is at the phone. `stop` ends its wait for new
 * tokens: it goes on with the last.
 */
export function speakerFor(did: string) {
  const main = getMirvakApiClient()
  const client = new MirvakApiClient()
  const take = () => {
    const token = main.getJwtToken()
    if (token && main.getCurrentDid() === did) client.setAuth(did, token)
  }
  take()
  client.setTokenRefreshHandler(async () => {
    await main.renewToken(did)
    take()
  })
  return {client, stop: main.jwtToken.subscribe(take)}
}
