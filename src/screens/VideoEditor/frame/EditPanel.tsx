/*
 * Shows a row of tiles that act on the clip selected in the editor store. The clip is looked up
 * from the store's state, and each action is built from it with its own rule for being disabled. A
 * press gives a light haptic and then runs the action, mostly through functions of the store; the
 * changed clip comes back through `useEditorStore` and redraws the tiles. With no clip selected
 * the tiles stay in place and a hint appears below them.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, ScrollView, StyleSheet, View} from 'react-native'
import {useHaptics} from '@/components/controls/useHaptics'
import type {IconComponent} from '@/components/icons/template'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {findClip, isPicture} from '@/lib/video-editor/composition'
import {C, S, SIZE, TYPE} from '@/lib/video-editor/constants'
import {canSplit} from '@/lib/video-editor/timeline-rules'
import {
  duplicateClip,
  orderTrackOf,
  removeClip,
  settleTrackOf,
  splitClipAtPlayhead,
  updateClip,
  useEditorStore,
} from '@/state/video-editor/store'
import {DeleteIcon, DuplicateIcon, MirrorIcon, ReplaceIcon, SplitIcon, TurnIcon} from './icons'
import {canReplace, handleReplace} from './media'
import {PanelHeader} from './PanelHeader'

/**
 * Describes one tile. `label` is also the React key, so no two actions may share one.
 */
interface Action {
  label: string
  Icon: IconComponent
  onPress: () => void
  disabled: boolean
  danger?: boolean
}

/** What can be done to the selected clip. */
export function EditPanel() {
  const {t} = useLingui()
  const haptics = useHaptics()
  const row = useRow()
  const clip = useEditorStore(state => findClip(state.composition.tracks, state.selectedClipId))
  // Turning and mirroring are for pictures only: any other clip leaves this undefined, which
  // disables both tiles.
  const picture = clip && isPicture(clip) ? clip : undefined
  // The fallback only keeps the type a string: each tile that uses `id` is disabled when there is
  // no clip.
  const id = clip?.id ?? ''

  const actions: Action[] = [
    {
      label: t`Split`,
      Icon: SplitIcon,
      onPress: () => splitClipAtPlayhead(id),
      disabled: !clip || !canSplit(clip),
    },
    {
      label: t`Duplicate`,
      Icon: DuplicateIcon,
      // The copy is made first, so `settleTrackOf` finds it in the store already.
      onPress() {
        duplicateClip(id)
        settleTrackOf(id)
      },
      disabled: !clip,
    },
    {
      label: t`Replace`,
      Icon: ReplaceIcon,
      onPress: handleReplace,
      disabled: !canReplace(clip),
    },
    {
      label: t`Rotate`,
      Icon: TurnIcon,
      // Quarter turns go round: 270 + 90 is 360, and the remainder brings it back to 0. An unset
      // rotation counts as 0, so the first press gives 90.
      onPress: () => updateClip(id, {rotation: ((picture?.rotation ?? 0) + 90) % 360}),
      disabled: !picture,
    },
    {
      label: t`Mirror`,
      Icon: MirrorIcon,
      // An unset `mirrorX` counts as false, so the first press mirrors and the second undoes it.
      onPress: () => updateClip(id, {mirrorX: !picture?.mirrorX}),
      disabled: !picture,
    },
    {
      label: t`Delete`,
      Icon: DeleteIcon,
      onPress() {
        // Comes before the removal because it is given the clip's id, and the clip has to be there
        // still.
        orderTrackOf(id)
        removeClip(id)
      },
      disabled: !clip,
      danger: true,
    },
  ]
  return (
    <View>
      <PanelHeader title={t`Edit`} />
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={[row, styles.tiles]}
      >
        {actions.map(({label, Icon, onPress, disabled, danger}) => {
          const color = danger ? C.danger : C.textSecondary
          return (
            <Pressable
              key={label}
              role="button"
              accessibilityLabel={label}
              disabled={disabled}
              onPress={() => {
                // A disabled tile never gets here, so it gives no haptic either.
                haptics('Light')
                onPress()
              }}
              style={({pressed}) => [
                styles.tile,
                pressed && {backgroundColor: C.bgElevated},
                {opacity: disabled ? 0.4 : pressed ? 0.8 : 1},
              ]}
            >
              <Icon size={24} fill={color} />
              <Text numberOfLines={1} style={[TYPE.toolLabel, {color}]}>
                {label}
              </Text>
            </Pressable>
          )
        })}
      </ScrollView>
      {!clip && (
        <Text
          style={[TYPE.panelBody, styles.hint]}
        >{t`Tap a clip on the timeline to edit it.`}</Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  tiles: {gap: S.sm, paddingHorizontal: S.lg, paddingVertical: S.md, minWidth: '100%'},
  tile: {
    ...{width: 72, height: 72, borderRadius: SIZE.cardCornerRadius, gap: S.xs},
    ...a.align_center,
    ...a.justify_center,
    backgroundColor: C.bgPrimary,
  },
  hint: {...a.text_center, color: C.textTertiary, paddingBottom: S.md},
})
