import type {StyleProp, ViewStyle} from 'react-native'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {PostAlerts} from './PostAlerts'

interface Props {
  moderation: ModerationDecision
  style?: StyleProp<ViewStyle>
}

/** Why a profile carries an alert or a notice, under its header. */
export const ProfileHeaderAlerts = ({moderation, style}: Props) => (
  <PostAlerts modui={moderation.ui('profileView')} size="lg" style={style} />
)
