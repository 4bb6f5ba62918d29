/*
 * Draws the head of a screen: the way back, a title with something optional beneath it, and
 * optional actions. The back button calls onBack if there is one; otherwise useWayBack goes back
 * in the navigation or, where that can't, calls the function from the WayOut context. The ground
 * spans the window, while the row in it is held to the width of the content.
 */
import {useNavigation} from '@react-navigation/native'
import {type ReactNode, useContext} from 'react'
import {View} from 'react-native'
import {GoBackButton} from '@/components/Button/GoBackButton'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useContentWidth, useDir} from './dir'
import {WayOut} from './way-out'

interface Props {
  title: string
  /** A line of words, or a view. */
  subtitle?: ReactNode
  /** In place of the way back in the area's own stack, and out of the area from its first page. */
  onBack?: () => void
  /** Buttons at the end. */
  actions?: ReactNode
}

/** The head of the area's screens. */
export function ScreenHeader({title, subtitle, onBack, actions}: Props) {
  const {atoms} = useTheme()
  const {row, text, alignStart} = useDir()
  const {top} = useSafeAreaInsets()
  // Asked for even when onBack takes its place, because a hook can't be called on a condition.
  const back = useWayBack()
  // The inset is padding of the outer view, so the ground reaches the top edge and the row keeps
  // its 54 below it.
  return (
    <View style={[atoms.bg, {paddingTop: top}]}>
      <View style={[row, a.align_center, a.gap_sm, a.px_sm, useContentWidth(), {minHeight: 54}]}>
        <GoBackButton hitSlop={6} onPress={onBack ?? back} />
        <View style={[a.flex_1, alignStart]}>
          <Text
            accessibilityRole="header"
            numberOfLines={1}
            style={[a.text_lg, a.font_semi_bold, a.leading_tight, text]}
          >
            {title}
          </Text>
          {typeof subtitle === 'string' ? <Subtitle>{subtitle}</Subtitle> : subtitle}
        </View>
        {actions && <View style={[row, a.align_center]}>{actions}</View>}
      </View>
    </View>
  )
}

/**
 * ScreenHeader wraps only a plain string in this. A view passed as subtitle stands as it is, and
 * has to use this itself to look alike.
 */
export function Subtitle({children}: {children: string}) {
  const {text_contrast_medium} = useTheme().atoms
  const {text} = useDir()
  return (
    <Text numberOfLines={1} style={[a.text_sm, a.tabular, text_contrast_medium, text]}>
      {children}
    </Text>
  )
}

function useWayBack() {
  const navigation = useNavigation()
  const leave = useContext(WayOut)
  // canGoBack is asked at the press and not while rendering, as the history can have changed in
  // between.
  return () => {
    if (navigation.canGoBack()) navigation.goBack()
    else leave()
  }
}
