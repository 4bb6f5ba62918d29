import {useLingui} from '@lingui/react/macro'
import type {StyleProp, TextStyle} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {InlineLinkText} from '@/components/Link/Link'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {Text} from '@/components/Text/Text'
import {makeProfileLink} from '@/lib/links/makers'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {sanitizeHandle} from '@/lib/strings/handles'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {STALE} from '@/state/queries'

interface Props {
  did: string
  attr?: keyof AnyProfileView
  /** What stands there when the account can't be read. */
  failed?: string
  prefix?: string
  style?: StyleProp<TextStyle>
}

/**
 * The linked name of an account of which only the DID is known. For lists that know accounts by their DID
 * alone; the app's lists get whole views.
 */
export function UserInfoText({did, attr = 'handle', failed, prefix = '', style}: Props) {
  const {t} = useLingui()
  const {data: profile, isError} = useProfileQuery({did, staleTime: STALE.INFINITY})
  if (isError) {
    return (
      <Text numberOfLines={1} style={style}>
        {failed ?? t`user`}
      </Text>
    )
  }
  if (!profile) {
    return <LoadingPlaceholder width={80} height={8} style={{top: 1, left: 2}} />
  }
  const value = profile[attr]
  const name = typeof value === 'string' && value ? value : sanitizeHandle(profile.handle)
  const label = prefix + sanitizeDisplayName(name)
  return (
    <InlineLinkText
      to={makeProfileLink(profile)}
      label={label}
      numberOfLines={1}
      emoji
      style={style}
      disableMismatchWarning
    >
      {label}
    </InlineLinkText>
  )
}
