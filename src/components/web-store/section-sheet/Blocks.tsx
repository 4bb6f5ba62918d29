/*
 * Shows the entries of a section as rows that fold, with the fields of the open one beneath its
 * title. The entries themselves live with the caller: a press or a typed value leaves here as a
 * function from the present list to the next, which `SheetBody` hands to its state setter. Only
 * the key of the unfolded row is kept here. `BlockRow` draws the frame and the buttons of a row,
 * while `Blocks` decides what they do.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {ArrowBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/ArrowBottom'
import {ArrowTop_Stroke2_Corner0_Rounded as Up} from '@/components/icons/ArrowTop'
import {ChevronBottom_Stroke2_Corner0_Rounded as Unfold} from '@/components/icons/ChevronBottom'
import {ChevronTop_Stroke2_Corner0_Rounded as Fold} from '@/components/icons/ChevronTop'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Wire} from '@/lib/api/mirvak/wire'
import {isolated} from '@/lib/strings/text'
import {newBlock, type Setting} from '@/lib/web-store/kinds'
import {readSetting} from '@/lib/web-store/look/schema'
import {swapped} from './edits'
import {SettingField} from './SettingField'

/** A repeated item of a section. The key holds wherever it is moved. */
export interface Block {
  key: number
  fields: Wire
}

interface Props {
  schema: readonly Setting[]
  blocks: readonly Block[]
  /**
   * Takes a function, not a finished list, so that a value arriving late, such as a picture, is
   * put into the entries as they are then and doesn't bring back an older list.
   */
  onChange: (next: (blocks: readonly Block[]) => Block[]) => void
  onBusy: (isBusy: boolean) => void
}

/** The repeated items of a section: rows of which one is unfolded at a time. */
export function Blocks({schema, blocks, onChange, onBusy}: Props) {
  const {t} = useLingui()
  // A key and not a position, so the open row stays open while it is moved up or down. Undefined
  // means that all rows are folded.
  const [unfolded, setUnfolded] = useState<number>()
  const add = () => {
    // One above the highest key in use: keys 2 and 0 give 3. The -1 covers an empty list, where
    // the first key becomes 0; without it `Math.max()` would give -Infinity.
    const key = Math.max(-1, ...blocks.map(block => block.key)) + 1
    onChange(now => [...now, {key, fields: newBlock(schema)}])
    setUnfolded(key)
  }
  // The position is the one on screen at the press. `swapped` checks the bounds again and gives
  // back the same order if there is no neighbour.
  const move = (at: number, by: -1 | 1) => onChange(now => swapped(now, at, by))
  return (
    <View style={a.gap_sm}>
      {blocks.map(({key, fields}, at) => (
        <BlockRow
          key={key}
          title={titleOf(fields, schema) || t`Entry ${at + 1}`}
          isOpen={unfolded === key}
          onFold={() => setUnfolded(unfolded === key ? undefined : key)}
          up={at > 0 ? () => move(at, -1) : undefined}
          down={at < blocks.length - 1 ? () => move(at, 1) : undefined}
          remove={() => onChange(now => now.filter(block => block.key !== key))}
        >
          {schema.map(setting => (
            <SettingField
              key={setting.key}
              setting={setting}
              value={readSetting(fields, setting.key) ?? setting.first}
              onChange={value =>
                onChange(now =>
                  now.map(block =>
                    block.key === key
                      ? {key, fields: {...block.fields, [setting.key]: value}}
                      : block,
                  ),
                )
              }
              onBusy={onBusy}
            />
          ))}
        </BlockRow>
      ))}
      <Button testID="addBlock" label={t`Add`} size="small" color="secondary" onPress={add}>
        <ButtonIcon icon={Plus} position="left" />
        <ButtonText>{t`Add`}</ButtonText>
      </Button>
    </View>
  )
}

/** What somebody wrote into it, to tell it from the others. */
function titleOf(fields: Wire, schema: readonly Setting[]) {
  // Only settings of the kind `text` count, in the order of the schema, and empty ones are passed
  // over: with an empty heading and the label "Tea", the title is "Tea".
  const texts = schema
    .filter(({kind}) => kind === 'text')
    .map(({key}) => readSetting(fields, key))
    .filter((text): text is string => typeof text === 'string' && text !== '')
  // Undefined when nothing was written, which lets the caller fall back to "Entry 1" and so on.
  // The scheme of a web address is cut off, as it would tell no entry from another.
  return texts[0] && isolated(texts[0].replace(/^https?:\/\//, ''))
}

interface RowProps {
  title: string
  isOpen: boolean
  onFold: () => void
  /**
   * Missing at the first row, as `down` is at the last; `Act` then shows a disabled button, so the
   * buttons keep their places.
   */
  up?: () => void
  down?: () => void
  remove: () => void
  children: React.ReactNode
}

/**
 * The fields are mounted only while the row is open. Folding it loses no text, since the values
 * are held above `Blocks`.
 */
function BlockRow({title, isOpen, onFold, up, down, remove, children}: RowProps) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  const Chevron = isOpen ? Fold : Unfold
  return (
    <View style={[a.rounded_md, a.border, {borderColor: palette.contrast_100}]}>
      <Pressable
        role="button"
        accessibilityLabel={title}
        aria-expanded={isOpen}
        onPress={onFold}
        style={({pressed}) => [
          row,
          a.align_center,
          a.gap_md,
          a.px_md,
          {minHeight: 48},
          pressed && {opacity: 0.6},
        ]}
      >
        <Text numberOfLines={1} style={[a.flex_1, a.text_md, a.font_medium]}>
          {title}
        </Text>
        <Chevron size="sm" fill={atoms.text_contrast_medium.color} />
      </Pressable>
      {isOpen && (
        <View style={[a.px_md, a.pb_md, a.gap_lg]}>
          {children}
          <View style={[row, a.gap_sm]}>
            <Act icon={Up} label={t`Move ${title} up`} onPress={up} />
            <Act icon={Down} label={t`Move ${title} down`} onPress={down} />
            <View style={a.flex_1} />
            <Act icon={Trash} label={t`Remove ${title}`} onPress={remove} />
          </View>
        </View>
      )}
    </View>
  )
}

const Act = ({
  icon,
  label,
  onPress,
}: {
  icon: IconComponent
  label: string
  onPress?: () => void
}) => (
  <Button
    label={label}
    size="small"
    color="secondary"
    shape="round"
    hitSlop={6}
    disabled={!onPress}
    onPress={onPress}
  >
    <ButtonIcon icon={icon} />
  </Button>
)
