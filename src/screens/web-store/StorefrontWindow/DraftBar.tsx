/*
 * Draws the strip over a draft: a dot in the warning colour, a line of text, and buttons to
 * publish it or put it aside. It keeps no state and starts nothing itself; the parent gives the
 * callbacks and tells when a publish runs.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useRow} from '@/components/kit/row'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors} from '@/components/theme'
import {LiveDot} from './page/pieces'

interface Props {
  /**
   * Turns both buttons off, so that a draft is neither put aside nor published again in the middle
   * of a publish. A loader takes the place of the word, while the label for screen readers stays.
   */
  isPublishing: boolean
  onPublish: () => void
  /** Leaves the assistant's draft for later. */
  onPutAside?: () => void
}

/** Stands over a theme that visitors don't see. */
export function DraftBar({isPublishing, onPublish, onPutAside}: Props) {
  const {t} = useLingui()
  const row = useRow()
  const {warning} = useStatusColors()
  return (
    <View style={[row, a.align_center, a.gap_sm, a.px_lg, a.pb_sm, {minHeight: 44}]}>
      <LiveDot color={warning} />
      <Text style={[a.flex_1, a.text_sm, a.leading_snug, a.font_medium]}>
        {t`A draft, not yet online`}
      </Text>
      {onPutAside && (
        <Button
          label={t`Put aside`}
          accessibilityHint={t`Shows your shop as it is. The draft stays among your looks.`}
          size="small"
          color="secondary"
          disabled={isPublishing}
          onPress={onPutAside}
        >
          <ButtonText>{t`Put aside`}</ButtonText>
        </Button>
      )}
      <Button
        testID="publishDraft"
        label={t`Publish`}
        size="small"
        color="primary"
        aria-busy={isPublishing}
        disabled={isPublishing}
        onPress={onPublish}
      >
        {isPublishing ? <Loader size="sm" /> : <ButtonText>{t`Publish`}</ButtonText>}
      </Button>
    </View>
  )
}
