import {useLingui} from '@lingui/react/macro'
import {createContext, type ReactNode, useContext} from 'react'
import {StyleSheet, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import type {IconComponent} from '@/components/icons/template'
import {useIslandPress} from '@/components/island/press'
import {useStageReady} from '@/components/island/StageHead'
import {circleTint} from '@/components/island/tint'
import {IslandWholeList} from '@/components/island/WholeList'
import {useRow} from '@/components/kit/row'
import {LateLoader} from '@/components/Loader/LateLoader'
import {AtRest} from '@/components/layer/Layer'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

export const GUTTER = 18
export const AVATAR = 40
/** So many rows rest; the others can be seen once the island is whole. */
export const REST_LINES = 4
/** The room for them. It is the same on every page, so that the tabs stay under the finger. */
export const REST_H = REST_LINES * 54

/** What the island's foot covers of every page. */
export const FootSpace = createContext(0)
FootSpace.displayName = 'IslandFootSpace'

interface Props {
  index: number
  /** The rows, which come and go by themselves. */
  rows: readonly {key: string}[]
  /** What the resting island shows. */
  rest: ReactNode
  more?: ReactNode
}

/** A page of the island: one list, of which the beginning shows while the island rests. */
export function Page({index, rows, rest, more}: Props) {
  const foot = useContext(FootSpace)
  const isOpen = useStageReady()
  return (
    <IslandWholeList index={index} contentContainerStyle={styles.page}>
      <AtRest of={rows.map(({key}) => key)}>
        {rest}
        {isOpen && more}
      </AtRest>
      <View style={{height: foot}} />
    </IslandWholeList>
  )
}

export function useLines() {
  const t = useTheme()
  return {t, hairline: [styles.hairline, t.atoms.border_contrast_low]}
}

export function MarkCircle({icon: Icon}: {icon: IconComponent}) {
  const theme = useTheme()
  return (
    <View style={[styles.mark, {backgroundColor: circleTint(theme)}]}>
      <Icon size="md" style={theme.atoms.text} />
    </View>
  )
}

export function EmptyText({children}: {children: ReactNode}) {
  return (
    <Text
      style={[
        a.text_sm,
        a.leading_snug,
        {paddingVertical: 12},
        useTheme().atoms.text_contrast_medium,
      ]}
    >
      {children}
    </Text>
  )
}

interface StateProps {
  isPending: boolean
  isError: boolean
  retry: () => void
  /** What the list has to show. */
  count: number
  /** What could not be loaded. */
  failed: string
  empty: string
}

/** What stands above the rows, or in their place, while there are none or some are missing. */
export function ListState({isPending, isError, retry, count, failed, empty}: StateProps) {
  const {t} = useLingui()
  const row = useRow()
  const press = useIslandPress()
  if (isError) {
    return (
      <View accessibilityLiveRegion="polite" style={[row, a.align_center, a.gap_md, a.py_sm]}>
        <View style={a.flex_1}>
          <EmptyText>{failed}</EmptyText>
        </View>
        <Button label={t`Try again`} size="small" color="secondary" {...press(retry)}>
          <ButtonText>{t`Try again`}</ButtonText>
        </Button>
      </View>
    )
  }
  if (count > 0) return null
  if (!isPending) return <EmptyText>{empty}</EmptyText>
  return (
    <View style={styles.loading}>
      <LateLoader size="lg" />
    </View>
  )
}

const styles = StyleSheet.create({
  page: {paddingHorizontal: GUTTER},
  hairline: {borderTopWidth: 1},
  mark: {width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center'},
  // As high as the rows that come, so that the island doesn't jump.
  loading: {height: REST_H, alignItems: 'center', justifyContent: 'center'},
})
