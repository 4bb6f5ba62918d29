import {useLingui} from '@lingui/react/macro'
import type {GestureResponderEvent, StyleProp, TextStyle} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'
import {InlineLinkText} from '@/components/Link/Link'
import {atoms as a, useTheme} from '@/components/theme'
import {useProfileQuery} from '@/state/people/queries/profile/query'

interface Props {
  did: string
  /** The mention as written. */
  text: string
  style?: StyleProp<TextStyle>
  selectable?: boolean
  shouldProxy?: boolean
  onPress?: (event: GestureResponderEvent) => void
}

/**
 * A mention inside a text, with the face of whom it names. For texts with room for faces; the app's texts
 * link a mention in its line.
 */
export function MentionChip({did, text, style, ...link}: Props) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {data: profile} = useProfileQuery({did})
  return (
    <InlineLinkText
      {...link}
      to={`/profile/${did}`}
      label={t`Mention of ${text}`}
      style={[a.font_semi_bold, {backgroundColor: `${palette.primary_500}14`}, style]}
    >
      {profile?.avatar && (
        <Animated.Image
          entering={FadeIn.duration(150)}
          accessible={false}
          source={{uri: profile.avatar}}
          style={{width: 15, height: 15, borderRadius: 7.5, transform: [{translateY: 2}]}}
        />
      )}
      {profile?.avatar && ' '}
      {text}
    </InlineLinkText>
  )
}
