import type {StyleProp, ViewStyle} from 'react-native'
import type {ModerationUI} from '@/atproto/moderation/decision'
import type {ModerationCause} from '@/atproto/moderation/types'
import {useReading} from '@/components/kit/reading'
import {getModerationCauseKey, unique} from '@/lib/moderation/causes'
import type {ShownCause} from './cause-description'
import {Label, type PillSize, Row} from './Pills'

interface Props {
  modui: Pick<ModerationUI, 'alerts' | 'informs'>
  size?: PillSize
  style?: StyleProp<ViewStyle>
  /** Shown beyond what the decision gives, each as it is. */
  additionalCauses?: ShownCause[]
}

/** What a reader should know before the post itself. */
export function PostAlerts({modui, size = 'sm', style, additionalCauses = []}: Props) {
  const {marginStart} = useReading()
  const causes = [
    ...modui.alerts.filter(unique),
    ...modui.informs.filter(unique),
    ...additionalCauses,
  ]
  if (!causes.length) return null
  const isSmall = size === 'sm'
  return (
    <Row size={size} style={isSmall ? [marginStart(-3), style] : style}>
      {causes.map((cause, index) => (
        <Label
          key={`${getModerationCauseKey(cause as ModerationCause)} ${index}`}
          cause={cause}
          size={size}
          noBg={isSmall}
        />
      ))}
    </Row>
  )
}
