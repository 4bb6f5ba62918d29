import {type ReactNode, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {PageHead, usePageHeadSpace} from '@/components/hub/PageHead'
import {useIslandPress} from '@/components/island/press'
import {SHEET, type SheetAction, SheetHeadBridge} from '@/components/MirvakSheet'
import {atoms as a, useTheme} from '@/components/theme'
import type {PageContext} from '@/shell/shop/SellerPages'

interface Props {
  /** Until the page has a title of its own. */
  title: string
  ctx: PageContext
  children: ReactNode
}

/** So much do the sheet's pages keep free at their top. */
const FREE = SHEET.HEAD_H + 4

/** A page of the plus sheet under the hub's head. */
export function SheetFrame({title, ctx, children}: Props) {
  const {text} = useTheme().atoms
  const [own, setOwn] = useState('')
  const [act, setAct] = useState<SheetAction | null>(null)
  const paddingTop = Math.max(0, usePageHeadSpace() - FREE)
  return (
    <View style={a.flex_1}>
      <View style={[a.flex_1, {paddingTop, paddingBottom: ctx.footSpace}]}>
        <SheetHeadBridge onTitle={setOwn} onAction={setAct}>
          {children}
        </SheetHeadBridge>
      </View>
      <PageHead title={own || title} end={act && <HeadAction act={act} ink={text.color} />} />
    </View>
  )
}

export function HeadAction({act, ink}: {act: SheetAction; ink: string}) {
  const {icon: Icon, label, hint = '', testID, onPress} = act
  const press = useIslandPress()
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      testID={testID}
      hitSlop={8}
      {...press(onPress)}
      style={({pressed}) => [styles.action, pressed && {opacity: 0.6}]}
    >
      <Icon size={20} style={{color: ink}} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  action: {width: 40, height: 40, alignItems: 'center', justifyContent: 'center'},
})
