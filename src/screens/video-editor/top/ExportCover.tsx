/*
 * Covers the editor below its top bar while a video is being made, and stays to tell of a failure.
 * The store alone decides what is seen: a running export shows its progress, an error without one
 * shows the failure, and with neither nothing is drawn. A way out of the failure is to try again
 * through `retry`, or to keep editing, which clears the error and with it the cover.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {KeepAwake} from '@/components/KeepAwake'
import {useAnnounced} from '@/components/kit/announced'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {C, S, SIZE, TYPE} from '@/lib/video-editor/constants'
import {Ring} from '@/screens/composer/CharProgress'
import {useBackButton} from '@/state/shell/layers'
import {setExportState, useEditorStore} from '@/state/video-editor/store'

/** Lies over the editor while its video is being made, and tells when it couldn't be. */
export function ExportCover({retry}: {retry: () => void}) {
  const isExporting = useEditorStore(state => state.isExporting)
  const error = useEditorStore(state => state.exportError)
  // The error is compared with null, so one without any text still shows the failure. While an
  // export runs, an error left in the store is not shown, as `isExporting` is asked first below.
  if (!isExporting && error === null) return null
  return (
    <View style={styles.cover}>
      {isExporting ? <Making /> : <Failed reason={error ?? ''} retry={retry} />}
    </View>
  )
}

/**
 * A component of its own, so progress and message are read, and the phone is kept awake, just
 * while an export runs.
 */
function Making() {
  const {t} = useLingui()
  // Goes from 0 to 100, as the values for the screen reader do. The ring wants a share of 1
  // instead: 45 becomes 0.45.
  const percent = useEditorStore(state => state.exportProgress)
  const message = useEditorStore(state => state.exportMessage)
  return (
    <>
      {/* A phone that sleeps sends nothing. */}
      <KeepAwake />
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={t`Your video is being made`}
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={percent}
        style={[a.align_center, a.justify_center]}
      >
        <Ring
          size={112}
          share={percent / 100}
          isPie={false}
          border={C.bgElevated}
          fill={C.accentBlue}
        />
        <Text style={[styles.percent, a.tabular]}>{t`${percent}%`}</Text>
      </View>
      <Text style={[TYPE.panelBody, a.text_center, {color: C.textSecondary}]}>{message}</Text>
    </>
  )
}

/**
 * Its hooks come and go with the failure. In `ExportCover` itself they would take the back button
 * and speak without there being one.
 */
function Failed({reason, retry}: {reason: string; retry: () => void}) {
  const {t} = useLingui()
  // Null is what `ExportCover` reads as no failure, so this takes the component off the screen.
  const keepEditing = () => setExportState({exportError: null})
  // The back button does the same as Keep editing. The focus goes along because a screen can stay
  // mounted beneath another one.
  useBackButton(keepEditing, useIsFocused())
  const title = t`Your video could not be made`
  useAnnounced(`${title}. ${reason}`)
  return (
    <>
      <Text accessibilityRole="alert" style={[TYPE.panelHeader, styles.title]}>
        {title}
      </Text>
      <Text style={[TYPE.panelBody, a.text_center, {color: C.textSecondary}]}>{reason}</Text>
      <View style={[a.gap_sm, a.self_stretch, {marginTop: S.sm}]}>
        <Button label={t`Try again`} color="secondary_inverted" size="large" onPress={retry}>
          <ButtonText>{t`Try again`}</ButtonText>
        </Button>
        <Button
          label={t`Keep editing`}
          color="secondary"
          variant="ghost"
          size="large"
          onPress={keepEditing}
        >
          <ButtonText>{t`Keep editing`}</ButtonText>
        </Button>
      </View>
    </>
  )
}

/**
 * The cover starts where the top bar ends, so the bar can still be pressed. The large padding at
 * the bottom lifts the centred content above the middle.
 */
const styles = StyleSheet.create({
  cover: {
    ...a.absolute,
    top: SIZE.topBarHeight,
    bottom: 0,
    left: 0,
    right: 0,
    zIndex: 1,
    ...a.align_center,
    ...a.justify_center,
    gap: S.lg,
    padding: S.xxl,
    paddingBottom: 3 * SIZE.topBarHeight,
    backgroundColor: 'rgba(13,14,16,0.95)',
  },
  percent: {...a.absolute, color: C.textPrimary, fontSize: 24, fontWeight: '700'},
  title: {...a.text_center, color: C.textPrimary},
})
