/*
 * Draws one imported file with its name, its counts and, unless it has been rolled back, a button
 * to do so. The card keeps no state: the batch decides what is shown, and the caller runs the roll
 * back and says when one is under way.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Document_Stroke2_Corner0_Rounded as Document} from '@/components/icons/Document'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {ImportBatch} from '@/lib/distribution/api/types'
import {isolated} from '@/lib/strings/text'
import {Card} from '@/screens/distribution/kit/Card'
import {Tag} from '@/screens/distribution/kit/Tag'

interface Props {
  batch: ImportBatch
  /** One runs at a time. */
  isRollingBack: boolean
  /**
   * Called straight from the press with the batch's id; no question is asked in between.
   */
  rollBack: (batchId: string) => void
}

/** What became of one imported file. As long as it is in force, one press takes its people out again. */
export function BatchCard({batch, isRollingBack, rollBack}: Props) {
  const {t, i18n} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  // Any status other than rolled_back keeps the button, and only this one brings the tag and the
  // paler name.
  const isOver = batch.status === 'rolled_back'
  // Formatted for the current locale, so 1200 reads "1,200" in English. The order of the array has
  // to match the names on the left.
  const [imported, total] = [batch.imported_count, batch.total_rows].map(n => i18n.number(n))
  // With 0 errors the comparison below yields false, and that part is missing from the line, as is
  // a missing agent name. With 2 errors and Amina it reads "1,200 of 1,202 imported · 2 errors ·
  // Amina".
  const errors = batch.error_count
  // isRollingBack says nothing about which batch is meant. Batches passes the same value to its
  // cards, so while one roll back runs, all their buttons are locked and read "Rolling back…".
  return (
    <Card style={[a.p_lg, a.gap_md]}>
      <View style={[reading.row, a.align_center, a.gap_md]}>
        <View style={[a.rounded_md, a.align_center, a.justify_center, TILE, atoms.bg_contrast_100]}>
          <Document size="md" fill={atoms.text_contrast_medium.color} />
        </View>
        <View style={[a.flex_1, a.gap_2xs]}>
          <View style={[reading.row, a.align_center, a.gap_sm]}>
            <Text
              numberOfLines={1}
              style={[a.flex_shrink, a.text_md, a.font_bold, isOver && atoms.text_contrast_medium]}
            >
              {batch.file_name}
            </Text>
            {isOver && <Tag label={t`Rolled back`} />}
          </View>
          <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium, reading.typed]}>
            {reading.inLine(
              t`${imported} of ${total} imported`,
              errors > 0 && t`${plural(errors, {one: '# error', other: '# errors'})}`,
              batch.agent_name,
            )}
          </Text>
        </View>
      </View>
      {!isOver && (
        <Button
          testID={`rollBack-${batch.id}`}
          label={t`Roll back ${isolated(batch.file_name)}`}
          size="small"
          color="secondary"
          disabled={isRollingBack}
          style={reading.selfStart}
          hitSlop={6}
          onPress={() => rollBack(batch.id)}
        >
          <ButtonText style={{color: palette.negative_600}}>
            {isRollingBack ? t`Rolling back…` : t`Roll back`}
          </ButtonText>
        </Button>
      )}
    </Card>
  )
}

/**
 * Declared after the component, which works because it is read only when the card renders, after
 * the module has run.
 */
const TILE = {width: 40, height: 40}
