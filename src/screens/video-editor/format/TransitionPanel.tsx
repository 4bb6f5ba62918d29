/*
 * Sets how the selected clip passes into the next, and how long that takes. The clip comes from
 * the store's selection; without one, only a hint is shown. Tapping a tile writes type and length
 * together through updateClip. The slider sends its steps through dragClip while it moves and
 * calls endClipDrag on release, so both calls belong to one gesture. A cut has no length, so its
 * description takes the slider's place.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {SimpleSlider} from '@/components/controls/SimpleSlider'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {atoms as a} from '@/components/theme'
import type {EditorTransition} from '@/lib/video-editor/composition'
import {C, S, SIZE, TYPE} from '@/lib/video-editor/constants'
import {useHaptics} from '@/state/preferences/useHaptics'
import {dragClip, endClipDrag, updateClip} from '@/state/video-editor/store'
import {
  CutIcon,
  FadeIcon,
  SlideLeftIcon,
  SlideRightIcon,
  TransitionIcon,
  ZoomInIcon,
  ZoomOutIcon,
} from '../frame/icons'
import {PanelHeader} from '../frame/PanelHeader'
import {PanelHint} from '../look/PanelHint'
import {useSelectedPicture} from '../look/targets'
import {ToolText} from '../ToolText'

/**
 * The label names the tile. The description is read out as its hint and is shown below the tiles
 * once the transition is chosen.
 */
interface Transition {
  type: EditorTransition
  label: MessageDescriptor
  Icon: IconComponent
  description: MessageDescriptor
}

/**
 * Drawn in this order. Each type may stand here once, as it is the key of its tile and what the
 * clip's transition is looked up by.
 */
const TRANSITIONS: Transition[] = [
  {type: 'cut', label: msg`Cut`, Icon: CutIcon, description: msg`Instant cut`},
  {
    type: 'dissolve',
    label: msg`Dissolve`,
    Icon: TransitionIcon,
    description: msg`Cross-fade blend`,
  },
  {type: 'fade', label: msg`Fade`, Icon: FadeIcon, description: msg`Fade through black`},
  {type: 'slide-left', label: msg`Slide L`, Icon: SlideLeftIcon, description: msg`Slide left`},
  {type: 'slide-right', label: msg`Slide R`, Icon: SlideRightIcon, description: msg`Slide right`},
  {type: 'zoom-in', label: msg`Zoom In`, Icon: ZoomInIcon, description: msg`Zoom into next`},
  {type: 'zoom-out', label: msg`Zoom Out`, Icon: ZoomOutIcon, description: msg`Zoom out to next`},
]

/** In milliseconds. */
const SHORTEST = 100
/**
 * From SHORTEST to here in steps of 50, the slider has 19 positions.
 */
const LONGEST = 1000
/**
 * Stands in when the clip has no length of its own.
 */
const USUAL = 300

/** How the selected clip passes into the next one. */
export function TransitionPanel() {
  const {t, i18n} = useLingui()
  const haptics = useHaptics()
  const {row, textEnd} = useReading()
  const clip = useSelectedPicture()
  // Stays below the hooks, which have to run in the same order whether a clip is selected or not.
  if (!clip) {
    return (
      <View>
        <PanelHeader title={t`Transition`} />
        <PanelHint>{t`Tap a video or a picture on the timeline.`}</PanelHint>
      </View>
    )
  }
  const {id, transition, transitionDurationMs} = clip
  // With || a stored 0 counts as no length, which is what a cut leaves behind; ?? would let that 0
  // through, below the slider's minimum.
  const length = transitionDurationMs || USUAL
  // Between two transitions that take time the length is kept: 500 stays 500 from dissolve to
  // fade. Passing through a cut stores 0, so the next choice starts again from 300.
  const choose = (type: EditorTransition) =>
    updateClip(id, {transition: type, transitionDurationMs: type === 'cut' ? 0 : length})
  // Undefined if the clip's transition is not in the list; the description is then left empty and
  // no tile is marked.
  const chosen = TRANSITIONS.find(({type}) => type === transition)
  const options: Intl.NumberFormatOptions = {minimumFractionDigits: 2, maximumFractionDigits: 2}
  // Two decimals because a step of 50 ms is 0.05 s: 350 becomes 0.35, with the decimal sign of the
  // current language.
  const seconds = i18n.number(length / 1000, options)
  return (
    <View>
      <PanelHeader title={t`Transition`} />
      <DraggableScrollView
        current={TRANSITIONS.findIndex(({type}) => type === transition)}
        contentContainerStyle={styles.options}
      >
        {TRANSITIONS.map(({type, label, Icon, description}) => {
          const isChosen = type === transition
          const color = isChosen ? C.textPrimary : C.textSecondary
          return (
            <Pressable
              key={type}
              role="button"
              accessibilityLabel={t(label)}
              accessibilityHint={t(description)}
              aria-selected={isChosen}
              onPress={() => {
                haptics('Light')
                // A tap on the chosen tile writes nothing, so the clip is not updated with values
                // it already has.
                if (!isChosen) choose(type)
              }}
              style={({pressed}) => [
                styles.option,
                isChosen && {backgroundColor: C.bgInput},
                pressed && {opacity: 0.8},
              ]}
            >
              <Icon size={24} fill={color} />
              <ToolText numberOfLines={1} style={[TYPE.toolLabel, {color}]}>
                {t(label)}
              </ToolText>
            </Pressable>
          )
        })}
      </DraggableScrollView>
      {transition === 'cut' ? (
        <ToolText style={[TYPE.panelBody, styles.description]}>
          {chosen && t(chosen.description)}
        </ToolText>
      ) : (
        <View style={[row, styles.length]}>
          <ToolText numberOfLines={1} style={[TYPE.panelBody, {color: C.textSecondary}]}>
            {chosen && t(chosen.description)}
          </ToolText>
          <SimpleSlider
            label={t`Length of the transition`}
            minimumValue={SHORTEST}
            maximumValue={LONGEST}
            step={50}
            value={length}
            onValueChange={value => dragClip(id, {transitionDurationMs: value})}
            onSlidingComplete={endClipDrag}
            style={styles.slider}
          />
          <ToolText style={[TYPE.panelBody, a.tabular, textEnd, styles.seconds]}>
            {t`${seconds} s`}
          </ToolText>
        </View>
      )}
    </View>
  )
}

/**
 * The slider row and the description of a cut are both 60 high, so the panel keeps its height when
 * the choice changes. The fixed width of the seconds, with tabular digits, keeps the slider from
 * shifting as the number changes.
 */
const styles = StyleSheet.create({
  options: {minWidth: '100%', gap: S.sm, paddingHorizontal: S.lg, paddingTop: S.md},
  option: {
    ...a.align_center,
    ...a.justify_center,
    gap: S.xs,
    width: 72,
    height: 64,
    borderRadius: SIZE.cardCornerRadius,
    backgroundColor: C.bgElevated,
  },
  length: {...a.align_center, gap: S.sm, height: 60, paddingHorizontal: S.lg},
  description: {...a.text_center, color: C.textTertiary, height: 60, lineHeight: 60},
  slider: {...a.flex_1, height: SIZE.touchTarget, marginHorizontal: S.sm},
  seconds: {width: 52, color: C.textPrimary},
})
