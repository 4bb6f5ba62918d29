import {AtUri} from '@/atproto/ids/at-uri'
import {useAgent} from '@/state/session'

/** Reads one of the account's own records as it stands: another phone may have changed it since it was shown. */
export function useReadOwnRecord() {
  const agent = useAgent()
  return async <Value extends object>(uri: string): Promise<Partial<Value>> => {
    const {collection, rkey} = new AtUri(uri)
    const found = await agent.readOwn({repo: agent.assertDid, collection, rkey})
    return (found?.value ?? {}) as Partial<Value>
  }
}
