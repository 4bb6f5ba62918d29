import {useState} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {Heart2_Filled_Stroke2_Corner0_Rounded as Heart} from '@/components/icons/Heart2'
import {useReading} from '@/components/kit/reading'
import {s} from '@/components/legacy-theme/styles'
import {atoms as a, useTheme} from '@/components/theme'
import {LoadingPlaceholder} from './LoadingPlaceholder'

interface Props {
  style?: StyleProp<ViewStyle>
}

const round = a.rounded_full

/** Has a post's own measures, so that nothing moves when the posts come. */
export function PostLoadingPlaceholder({style}: Props) {
  const {row, alignStart: start, marginEnd: gap} = useReading()
  // Each has a quarter of the width.
  const control = [round, {margin: 5}, gap('auto')]
  return (
    <View style={[row, a.align_start, a.px_lg, {paddingTop: 12, paddingBottom: 8}, style]}>
      <LoadingPlaceholder width={42} height={42} style={[round, gap(12)]} />
      <View style={[s.flex1, start]}>
        <LoadingPlaceholder width={120} height={8} style={[s.mt5, s.mb10]} />
        <LoadingPlaceholder width="95%" height={8} style={s.mb10} />
        <LoadingPlaceholder width="88%" height={8} style={s.mb10} />
        <LoadingPlaceholder width="60%" height={8} style={s.mb10} />
        <View style={[row, a.w_full, {opacity: 0.5}]}>
          {['reply', 'repost', 'like', 'save'].map(key => (
            <LoadingPlaceholder key={key} width={16} height={16} style={control} />
          ))}
        </View>
      </View>
    </View>
  )
}

export function NotificationLoadingPlaceholder({style}: Props) {
  const {row, alignStart: start, alignEnd, paddingEnd, marginEnd: gap} = useReading()
  const {palette} = useTheme()
  return (
    <View style={[row, {padding: 10}, style]}>
      <View style={[{width: 60}, alignEnd, paddingEnd(8), a.pt_2xs]}>
        <Heart size="xl" style={{color: palette.contrast_50}} />
      </View>
      <View style={[s.flex1, start]}>
        <View style={[row, s.mb10]}>
          <LoadingPlaceholder width={35} height={35} style={[round, gap(10)]} />
        </View>
        <LoadingPlaceholder width="90%" height={6} style={s.mb5} />
        <LoadingPlaceholder width="70%" height={6} style={s.mb5} />
      </View>
    </View>
  )
}

export function ProfileCardLoadingPlaceholder({style}: Props) {
  const {row, alignStart: start, marginEnd: gap} = useReading()
  return (
    <View style={[row, {padding: 10, margin: 1}, style]}>
      <LoadingPlaceholder width={40} height={40} style={[round, gap(10)]} />
      <View style={start}>
        <LoadingPlaceholder width={140} height={8} style={s.mb5} />
        <LoadingPlaceholder width={120} height={8} style={s.mb10} />
        <LoadingPlaceholder width={220} height={8} style={s.mb5} />
      </View>
    </View>
  )
}

export function FeedLoadingPlaceholder({
  style,
  showLowerPlaceholder = true,
  showTopBorder = true,
}: Props & {showLowerPlaceholder?: boolean; showTopBorder?: boolean}) {
  const {row, alignStart: start, marginEnd: gap} = useReading()
  const {atoms} = useTheme()
  return (
    <View
      style={[
        {padding: 16, borderTopWidth: showTopBorder ? StyleSheet.hairlineWidth : 0},
        atoms.border_contrast_low,
        style,
      ]}
    >
      <View style={row}>
        <LoadingPlaceholder width={36} height={36} style={[{borderRadius: 8}, gap(12)]} />
        <View style={[s.flex1, start]}>
          <LoadingPlaceholder width={100} height={8} style={[s.mt5, s.mb10]} />
          <LoadingPlaceholder width={120} height={8} />
        </View>
      </View>
      {showLowerPlaceholder && (
        <View style={start}>
          <LoadingPlaceholder width={120} height={8} style={{marginTop: 12}} />
        </View>
      )}
    </View>
  )
}

export function ChatListItemLoadingPlaceholder({style}: Props) {
  const {row, alignStart: start} = useReading()
  const [lastWidth] = useState(() => 80 + Math.random() * 100)
  return (
    <View style={[row, a.gap_md, a.px_lg, a.mt_lg, a.bg_transparent, style]}>
      <LoadingPlaceholder width={52} height={52} style={round} />
      <View style={start}>
        <LoadingPlaceholder width={140} height={12} style={a.mt_xs} />
        <LoadingPlaceholder width={120} height={8} style={a.mt_sm} />
        <LoadingPlaceholder width={lastWidth} height={8} style={a.mt_sm} />
      </View>
    </View>
  )
}
