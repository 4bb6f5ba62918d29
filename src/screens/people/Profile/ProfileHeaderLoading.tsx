/*
 * Stands in for a profile header with grey shapes: banner, avatar, button, name, counts and two
 * lines of text. Banner ratio, avatar size and ring come from the real header's own constants, so
 * a change there moves these shapes along.
 */
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {atoms as a, useTheme} from '@/components/theme'
import {BANNER_RATIO} from './header/Banner'
import {AVATAR, RING} from './header/measures'

/**
 * Half the side makes the square a circle. Outside the component it stays one object for all
 * renders.
 */
const FACE = {borderRadius: AVATAR / 2}

/** A header that is still loading, in the measures of what comes. */
export function ProfileHeaderLoading() {
  const {atoms, palette} = useTheme()
  const {row, alignStart} = useReading()
  // Screen readers skip the whole block. The avatar's row is AVATAR + 2 * RING high and is pulled
  // up by half of that, so the middle of the circle lies on the banner's lower edge.
  return (
    <View
      testID="profileHeaderLoading"
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={atoms.bg}
    >
      <View style={[a.w_full, {aspectRatio: BANNER_RATIO, backgroundColor: palette.contrast_25}]} />
      <View style={[row, a.px_lg, a.justify_between, a.align_end, {marginTop: -AVATAR / 2 - RING}]}>
        <View style={[a.rounded_full, atoms.bg, {padding: RING}]}>
          <LoadingPlaceholder width={AVATAR} height={AVATAR} style={FACE} />
        </View>
        <LoadingPlaceholder width={96} height={34} style={{borderRadius: 17}} />
      </View>
      <View style={[a.px_lg, a.pt_md, a.pb_xl, a.gap_md, alignStart]}>
        <LoadingPlaceholder width="52%" height={24} />
        <LoadingPlaceholder width="34%" height={14} />
        <View style={[row, a.gap_xl, a.py_xs]}>
          <LoadingPlaceholder width={64} height={32} />
          <LoadingPlaceholder width={64} height={32} />
          <LoadingPlaceholder width={64} height={32} />
        </View>
        <LoadingPlaceholder width="92%" height={14} />
        <LoadingPlaceholder width="68%" height={14} />
      </View>
    </View>
  )
}
