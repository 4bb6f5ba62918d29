import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {SimpleSlider} from '@/components/controls/SimpleSlider'
import {useReading} from '@/components/kit/reading'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {atoms as a} from '@/components/theme'
import {C, FILTER_OVERLAYS, S, SIZE, TYPE} from '@/lib/video-editor/constants'
import {useHaptics} from '@/state/preferences/useHaptics'
import {dragClip, endClipDrag, updateClip} from '@/state/video-editor/store'
import {PanelHeader} from '../frame/PanelHeader'
import {ToolText} from '../ToolText'
import {PanelHint} from './PanelHint'
import {usePictureInSight} from './targets'

const FILTERS: {id: string; name: MessageDescriptor}[] = [
  {id: 'none', name: msg`Original`},
  {id: 'warm', name: msg`Warm`},
  {id: 'cool', name: msg`Cool`},
  {id: 'rose', name: msg`Rose`},
  {id: 'sepia', name: msg`Sepia`},
  {id: 'forest', name: msg`Forest`},
  {id: 'dusk', name: msg`Dusk`},
  {id: 'faded', name: msg`Faded`},
  {id: 'night', name: msg`Night`},
]

const PLAIN = '#444444'

export function swatchColor(id: string): string {
  const {color} = (Object.hasOwn(FILTER_OVERLAYS, id) && FILTER_OVERLAYS[id]) || {color: PLAIN}
  return color === 'transparent' ? PLAIN : color
}

export function FilterPanel() {
  const {t} = useLingui()
  const haptics = useHaptics()
  const {row, textEnd} = useReading()
  const clip = usePictureInSight()
  if (!clip) {
    return (
      <View>
        <PanelHeader title={t`Filters`} />
        <PanelHint>{t`Add a video or a picture first.`}</PanelHint>
      </View>
    )
  }
  const {id: clipId, filter, filterIntensity} = clip
  const percent = Math.round(filterIntensity * 100)
  return (
    <View>
      <PanelHeader title={t`Filters`} />
      <DraggableScrollView
        current={FILTERS.findIndex(({id}) => id === filter)}
        contentContainerStyle={styles.filters}
      >
        {FILTERS.map(({id, name}) => {
          const isChosen = id === filter
          return (
            <Pressable
              key={id}
              role="button"
              accessibilityLabel={t(name)}
              aria-selected={isChosen}
              onPress={() => {
                haptics('Light')
                if (!isChosen) updateClip(clipId, {filter: id})
              }}
              style={({pressed}) => [styles.filter, pressed && {opacity: 0.8}]}
            >
              <View style={[styles.ring, isChosen && {borderColor: C.accentBlue}]}>
                <View style={[styles.swatch, {backgroundColor: swatchColor(id)}]} />
              </View>
              <ToolText
                numberOfLines={1}
                style={[TYPE.toolLabel, {color: isChosen ? C.textPrimary : C.textSecondary}]}
              >
                {t(name)}
              </ToolText>
            </Pressable>
          )
        })}
      </DraggableScrollView>
      <View style={[row, styles.strength, filter === 'none' && styles.off]}>
        <ToolText style={[TYPE.panelBody, {color: C.textSecondary}]}>{t`Strength`}</ToolText>
        <SimpleSlider
          label={t`Strength`}
          minimumValue={0}
          maximumValue={1}
          step={0.01}
          value={filterIntensity}
          onValueChange={value => dragClip(clipId, {filterIntensity: value})}
          onSlidingComplete={endClipDrag}
          style={styles.slider}
        />
        <ToolText
          style={[TYPE.panelBody, a.tabular, textEnd, styles.percent]}
        >{t`${percent}%`}</ToolText>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  filters: {minWidth: '100%', gap: S.sm, paddingHorizontal: S.lg, paddingTop: S.md},
  filter: {...a.align_center, gap: S.xs, width: 64},
  ring: {
    padding: 3,
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: SIZE.cardCornerRadius + 3,
  },
  swatch: {width: 46, height: 46, borderRadius: SIZE.cardCornerRadius - 2},
  strength: {...a.align_center, gap: S.sm, paddingHorizontal: S.lg, paddingVertical: S.sm},
  // Without a filter there is nothing to weaken.
  off: {opacity: 0.3, pointerEvents: 'none'},
  slider: {...a.flex_1, height: SIZE.touchTarget, marginHorizontal: S.sm},
  percent: {width: 52, color: C.textPrimary},
})
