import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useContext, useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, useAnimatedStyle} from 'react-native-reanimated'
import {FormError} from '@/components/forms/FormError'
import {Still} from '@/components/forms/Still'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a} from '@/components/theme'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useSheetInk} from './ink'
import {SHEET} from './metrics'
import {PageBody} from './PageBody'
import {CardControlsContext, useSheetHead, useSheetUnsaved} from './page'
import {SheetButton} from './SheetButton'

/** For two lines of it. */
const ERROR_ROOM = 68

interface Props {
  title: string
  /** There is something to save. */
  dirty: boolean
  /** Something would be lost if the sheet closed. Where nothing is told, it is what there is to save. */
  unsaved?: boolean
  /** What is written waits for its writer while others take their turn on the phone. */
  waits?: boolean
  saving: boolean
  onSave: () => void
  loading?: boolean
  /** Why it could not be saved. It stands at the button, wherever the form was scrolled to. */
  error?: string
  saveLabel?: string
  testID?: string
  children?: ReactNode
}

/** A form that fills the sheet, with a button that comes up once something has changed. */
export function SheetEditor({
  title,
  dirty,
  unsaved = dirty,
  waits,
  saving,
  onSave,
  loading = false,
  error,
  saveLabel,
  testID = 'sheetSave',
  children,
}: Props) {
  const {t} = useLingui()
  const {ground} = useSheetInk()
  const {bottom} = useSafeAreaInsets()
  const {grow} = useContext(CardControlsContext)
  const {height: keyboard} = useReanimatedKeyboardAnimation()
  useSheetHead(title)
  useSheetUnsaved(unsaved, waits, saving)
  useEffect(grow, [grow])

  const below = Math.max(bottom, 16)
  const riding = useAnimatedStyle(() => ({
    transform: [{translateY: Math.min(0, keyboard.get() + bottom)}],
  }))
  return (
    <View style={a.flex_1}>
      <PageBody
        contentContainerStyle={{
          paddingTop: SHEET.HEAD_H,
          paddingBottom: SHEET.BUTTON_H + 40 + below + (error ? ERROR_ROOM : 0),
        }}
        bottomOffset={SHEET.BUTTON_H + 40}
        keyboardDismissMode="on-drag"
      >
        {loading ? (
          <View style={styles.loading}>
            <Loader size="xl" />
          </View>
        ) : (
          <Still isOn={saving}>{children}</Still>
        )}
      </PageBody>
      {dirty && (
        <Animated.View
          entering={FadeIn.duration(160)}
          style={[styles.foot, {backgroundColor: ground, paddingBottom: below}, riding]}
        >
          {!!error && (
            <View style={{paddingHorizontal: SHEET.SIDE, paddingBottom: 12}}>
              <FormError error={error} />
            </View>
          )}
          <SheetButton
            tone="strong"
            testID={testID}
            label={saving ? t`Saving…` : (saveLabel ?? t`Save`)}
            hint={t`Saves your changes`}
            disabled={saving}
            onPress={onSave}
          />
        </Animated.View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  loading: {alignItems: 'center', paddingVertical: 48},
  foot: {position: 'absolute', left: 0, right: 0, bottom: 0, paddingTop: 12},
})
