import {View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useModerationOpts} from '@/state/moderation/options'

const SIZE = 40
const GAP = 2

interface Props {
  profiles: AnyProfileView[]
  /** How many places there are; all are grey until somebody is known. */
  numPending: number
  total?: number
}

/** Some faces of many. Each covers a quarter of the one before; the last place tells how many more there are. */
export function AvatarStack({profiles, numPending, total = 0}: Props) {
  const {atoms} = useTheme()
  const {row, marginStart} = useReading()
  const opts = useModerationOpts()
  const known = opts ? profiles : []
  const shown = total > numPending ? known.slice(0, numPending - 1) : known
  const more = total - shown.length
  const places = known.length
    ? shown.map(profile => ({
        key: profile.did,
        profile,
        moderation: opts && moderateProfile(profile, opts).ui('avatar'),
      }))
    : Array.from({length: numPending}, (_, at) => ({key: `${at}`, profile: null, moderation: null}))
  const place = (isFirst: boolean) => [
    a.rounded_full,
    atoms.bg,
    {padding: GAP},
    !isFirst && marginStart(-SIZE / 4 - GAP),
  ]
  return (
    <View style={row}>
      {places.map(({key, profile, moderation}, at) => (
        <View key={key} style={place(at === 0)}>
          {profile ? (
            <UserAvatar
              size={SIZE}
              avatar={profile.avatar}
              name={profile.displayName || profile.handle}
              type={profile.associated?.labeler ? 'labeler' : 'user'}
              moderation={moderation}
            />
          ) : (
            <View style={[a.rounded_full, atoms.bg_contrast_50, {width: SIZE, height: SIZE}]} />
          )}
        </View>
      ))}
      {known.length > 0 && more > 0 && (
        <View style={place(false)}>
          <View
            style={[
              a.align_center,
              a.justify_center,
              a.rounded_full,
              atoms.bg_contrast_50,
              {width: SIZE, height: SIZE},
            ]}
          >
            <Text
              style={[a.text_xs, a.font_semi_bold, atoms.text_contrast_medium]}
            >{`+${more}`}</Text>
          </View>
        </View>
      )}
    </View>
  )
}
