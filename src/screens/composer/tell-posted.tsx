/*
 * Shows a toast for five seconds after a post has gone out, with a button that opens its thread.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {AtUri} from '@/atproto/ids/at-uri'
import * as Toast from '@/components/Toast'
import {navigate} from '@/state/shell/navigation/ref'

/** Says that the post is out, and leads to it. */
export function tellPosted(uri: string) {
  Toast.show(<Posted uri={uri} />, {type: 'success', duration: 5000})
}

function Posted({uri}: {uri: string}) {
  const {t} = useLingui()
  const open = () => {
    // The host of an at-URI names the author's repository, so it can stand as the name in the
    // route, and rkey picks the post within it.
    const {host, rkey} = new AtUri(uri)
    navigate('PostThread', {name: host, rkey})
  }
  return (
    <Toast.Outer>
      <Toast.Icon />
      <Toast.Text>
        <Trans>Your post is out</Trans>
      </Toast.Text>
      <Toast.Action label={t`View your post`} onPress={open}>
        <Trans>View</Trans>
      </Toast.Action>
    </Toast.Outer>
  )
}
