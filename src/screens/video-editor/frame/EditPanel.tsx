/*
 * Shows the actions for the selected clip as a row of tiles, or a hint when nothing is selected.
 * The clip is looked up in the store by its selected id, and Actions builds the list anew on each
 * render, so labels, disabled states and handlers fit the clip as it is now. ActionTile draws one
 * entry and gives the haptic tap before it runs the handler.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {atoms as a} from '@/components/theme'
import {type EditorClip, findClip, isPicture} from '@/lib/video-editor/composition'
import {C, S, SIZE, TYPE} from '@/lib/video-editor/constants'
import {canSplit} from '@/lib/video-editor/timeline-rules'
import {useHaptics} from '@/state/preferences/useHaptics'
import {canReplace, handleReplace} from '@/state/video-editor/add-clip'
import {
  deleteClip,
  duplicateClip,
  keepTogether,
  rewriteText,
  settleTrackOf,
  splitClipAtPlayhead,
  updateClip,
  useEditorStore,
} from '@/state/video-editor/store'
import {ToolText} from '../ToolText'
import {
  DeleteIcon,
  DuplicateIcon,
  MirrorIcon,
  ReplaceIcon,
  SplitIcon,
  TextToolIcon,
  TurnIcon,
} from './icons'
import {PanelHeader} from './PanelHeader'

/** What can be done to the selected clip. */
export function EditPanel() {
  const {t} = useLingui()
  // Looked up in the tracks and not stored here, so once the id no longer matches a clip the panel
  // falls back to the hint.
  const clip = useEditorStore(state => findClip(state.composition.tracks, state.selectedClipId))
  return (
    <View>
      <PanelHeader title={t`Edit`} />
      {clip ? (
        <Actions clip={clip} />
      ) : (
        <View style={styles.empty}>
          <ToolText style={[TYPE.panelBody, styles.hint]}>
            {t`Tap a clip on the timeline to edit it.`}
          </ToolText>
        </View>
      )}
    </View>
  )
}

/**
 * Doubles as the props of ActionTile, into which each entry is spread. The label is also the key,
 * so no two actions in the list may share one.
 */
interface Action {
  label: string
  Icon: IconComponent
  onPress: () => void
  disabled?: boolean
  danger?: boolean
}

function Actions({clip}: {clip: EditorClip}) {
  const {t} = useLingui()
  const {id} = clip
  // Narrows the clip to one with rotation and mirroring. For other clips it is undefined, and the
  // two actions that need it are disabled.
  const picture = isPicture(clip) ? clip : undefined
  const actions: Action[] = [
    {
      label: t`Split`,
      Icon: SplitIcon,
      onPress: () => splitClipAtPlayhead(id),
      disabled: !canSplit(clip),
    },
    {
      label: t`Delete`,
      Icon: DeleteIcon,
      onPress: () => deleteClip(id),
      danger: true,
    },
    {
      label: t`Duplicate`,
      Icon: DuplicateIcon,
      onPress() {
        // The copy is made first, so that the track already holds it when it is settled. Both
        // calls get the id of the original, and keepTogether wraps them as one group.
        keepTogether(() => {
          duplicateClip(id)
          settleTrackOf(id)
        })
      },
    },
    clip.type === 'text'
      ? {label: t`Rewrite`, Icon: TextToolIcon, onPress: () => rewriteText(clip)}
      : {label: t`Replace`, Icon: ReplaceIcon, onPress: handleReplace, disabled: !canReplace(clip)},
    {
      label: t`Rotate`,
      Icon: TurnIcon,
      // Quarter turns that wrap round: unset counts as 0 and gives 90, while 270 + 90 = 360 gives
      // 0 again.
      onPress: () => updateClip(id, {rotation: ((picture?.rotation ?? 0) + 90) % 360}),
      disabled: !picture,
    },
    {
      label: t`Mirror`,
      Icon: MirrorIcon,
      // An unset mirrorX counts as false, so the first tap mirrors and the next one turns it back.
      onPress: () => updateClip(id, {mirrorX: !picture?.mirrorX}),
      disabled: !picture,
    },
  ]
  return (
    <DraggableScrollView contentContainerStyle={styles.tiles}>
      {actions.map(action => (
        <ActionTile key={action.label} {...action} />
      ))}
    </DraggableScrollView>
  )
}

/**
 * Disabled outweighs pressed in the opacity: 0.4 before 0.8. Danger changes the colour and nothing
 * else.
 */
function ActionTile({label, Icon, onPress, disabled = false, danger = false}: Action) {
  const haptics = useHaptics()
  const color = danger ? C.danger : C.textSecondary
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={() => {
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
      <ToolText numberOfLines={1} style={[TYPE.toolLabel, {color}]}>
        {label}
      </ToolText>
    </Pressable>
  )
}

/**
 * The empty state is as high as a tile plus the padding above and below it, so selecting a clip
 * does not change the panel's height.
 */
const styles = StyleSheet.create({
  tiles: {gap: S.sm, paddingHorizontal: S.lg, paddingVertical: S.md, minWidth: '100%'},
  tile: {
    width: 72,
    height: 72,
    borderRadius: SIZE.cardCornerRadius,
    gap: S.xs,
    ...a.align_center,
    ...a.justify_center,
    backgroundColor: C.bgPrimary,
  },
  empty: {height: 72 + 2 * S.md, justifyContent: 'center'},
  hint: {...a.text_center, color: C.textTertiary},
})
