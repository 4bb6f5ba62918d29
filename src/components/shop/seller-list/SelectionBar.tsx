import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useRow} from '@/components/kit/row'
import {Loader} from '@/components/Loader/Loader'
import {HeadButton} from '@/components/studio/StudioScreen/StudioHead'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useBackButton} from '@/state/shell/layers'
import {useInFront} from '@/state/studio/rooms/tab-focus'
import type {Selection} from './selection'

interface Props {
  selection: Pick<Selection, 'ids' | 'end'>
  isBusy: boolean
  /** What can be done with the chosen rows. */
  children?: ReactNode
}

/** Stands in the place of a list's head while rows are being chosen. */
export function SelectionBar({selection, isBusy, children}: Props) {
  const {t} = useLingui()
  const row = useRow()
  const {ids, end} = selection
  const count = ids.length
  const leave = () => {
    if (!isBusy) end()
  }
  useBackButton(leave, useInFront())
  return (
    <View style={[row, a.align_center, a.gap_xs, a.px_lg, {minHeight: 52}]}>
      <Text
        accessibilityLiveRegion="polite"
        numberOfLines={1}
        style={[a.flex_1, a.text_md, a.font_semi_bold, a.tabular]}
      >
        {count ? t`${plural(count, {one: '# chosen', other: '# chosen'})}` : t`Choose some`}
      </Text>
      {isBusy ? <Loader size="lg" /> : count > 0 && children}
      <HeadButton
        testID="endSelection"
        icon={Cross}
        label={t`Stop choosing`}
        hint={t`Leaves everything as it is`}
        onPress={leave}
      />
    </View>
  )
}
