/*
 * Offers the aspect ratios from the constants as tiles and sets the canvas to the one that is
 * tapped. Each tile draws its canvas to scale above the ratio and its translated name. No choice
 * is kept here: the chosen tile is worked out from the composition's width and height in the
 * store, so it follows changes made elsewhere.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {atoms as a} from '@/components/theme'
import {ASPECT_RATIOS, C, S, SIZE, TYPE} from '@/lib/video-editor/constants'
import {useHaptics} from '@/state/preferences/useHaptics'
import {setCanvasSize, useEditorStore} from '@/state/video-editor/store'
import {PanelHeader} from '../frame/PanelHeader'
import {ToolText} from '../ToolText'

type Ratio = keyof typeof ASPECT_RATIOS

/**
 * Typed over the labels found in ASPECT_RATIOS, so a new label there fails to compile until it is
 * named here. msg only describes the text; t turns it into the current language at render.
 */
const LABELS: Record<(typeof ASPECT_RATIOS)[Ratio]['label'], MessageDescriptor> = {
  Portrait: msg`Portrait`,
  Landscape: msg`Landscape`,
  Square: msg`Square`,
  Instagram: msg`Instagram`,
  Standard: msg`Standard`,
}

/** The longer side of a drawn canvas. */
const SIDE = 30

/** What the finished video measures. Its clips stay as they are. */
export function FormatPanel() {
  const {listed} = useReading()
  const {t} = useLingui()
  const haptics = useHaptics()
  const now = useEditorStore(({composition}) => composition.width / composition.height)
  return (
    <View>
      <PanelHeader title={t`Format`} />
      <DraggableScrollView contentContainerStyle={styles.formats}>
        {(Object.keys(ASPECT_RATIOS) as Ratio[]).map(ratio => {
          const {width, height, label} = ASPECT_RATIOS[ratio]
          // Exact comparison works because division rounds the same proportion to the same number:
          // 720 / 1280 and 1080 / 1920 are both 0.5625. A canvas whose proportion is not in the
          // table leaves all tiles unchosen.
          const isChosen = width / height === now
          const color = isChosen ? C.textPrimary : C.textSecondary
          // Fits the longer side to SIDE. A canvas of 1080 by 1920 gets the scale 30 / 1920 and is
          // drawn 16.875 wide and 30 high.
          const scale = SIDE / Math.max(width, height)
          const name = t(LABELS[label])
          return (
            <Pressable
              key={ratio}
              role="button"
              accessibilityLabel={listed([name, ratio])}
              aria-selected={isChosen}
              onPress={() => {
                haptics('Light')
                // Passes the size from the table, even if the present canvas has the same
                // proportion in other pixels.
                setCanvasSize(width, height)
              }}
              style={({pressed}) => [
                styles.format,
                isChosen && {backgroundColor: C.bgInput},
                pressed && {opacity: 0.8},
              ]}
            >
              <View style={styles.drawing}>
                <View
                  style={[
                    styles.canvas,
                    {width: width * scale, height: height * scale, borderColor: color},
                  ]}
                />
              </View>
              <ToolText style={[TYPE.panelBody, a.tabular, {color}]}>{ratio}</ToolText>
              <ToolText numberOfLines={1} style={[TYPE.toolLabel, {color: C.textTertiary}]}>
                {name}
              </ToolText>
            </Pressable>
          )
        })}
      </DraggableScrollView>
    </View>
  )
}

/**
 * The drawing box is SIDE high whatever the shape inside it, so the texts of wide and tall formats
 * stay on one line across the tiles.
 */
const styles = StyleSheet.create({
  formats: {minWidth: '100%', gap: S.sm, paddingHorizontal: S.lg, paddingVertical: S.md},
  format: {
    ...a.align_center,
    ...a.justify_center,
    gap: 2,
    width: 80,
    height: 100,
    borderRadius: SIZE.cardCornerRadius,
    backgroundColor: C.bgElevated,
  },
  drawing: {...a.align_center, ...a.justify_center, height: SIDE, marginBottom: S.sm},
  canvas: {borderWidth: 2, borderRadius: 4},
})
