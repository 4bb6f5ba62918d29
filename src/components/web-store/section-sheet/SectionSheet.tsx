/*
 * Opens a sheet on one section, holds what is typed until it is saved, and offers to hide or
 * remove the whole section. `SectionSheet` names the section by page, place and type, and
 * `SheetBody` keeps its form and its entries under that name. The body compares both with the
 * section it was given, and passes them to `onSave` only when no picture is on its way. The body's
 * React key is made of place, type and the length of the written settings, so a change in one of
 * these mounts it anew.
 */
import {useLingui} from '@lingui/react/macro'
import {hashKey} from '@tanstack/react-query'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import type {DialogControl} from '@/components/Dialog'
import {EditBody, EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {FormError} from '@/components/forms/FormError'
import {Eye_Stroke2_Corner0_Rounded as Eye} from '@/components/icons/Eye'
import {EyeSlash_Stroke2_Corner0_Rounded as EyeSlash} from '@/components/icons/EyeSlash'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import * as Prompt from '@/components/Prompt'
import {usePhotosOnWay} from '@/components/single-image/PhotoTiles'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Wire} from '@/lib/api/mirvak/wire'
import {blockFields, type Section, type SectionKind} from '@/lib/web-store/kinds'
import {readSetting} from '@/lib/web-store/look/schema'
import {nameOfSection} from '@/lib/web-store/words'
import {useOpenForm, useOpenState} from '@/state/kept-forms'
import type {PagePlace} from '@/state/web-store/queries/themes'
import {type Block, Blocks} from './Blocks'
import {isEdited, type SectionEdits} from './edits'
import {FieldLabel} from './pieces'
import {SettingField} from './SettingField'

interface BodyProps {
  /** By it, what was typed finds the section again. */
  about: string
  section: Section
  /** What the section can be told. None for a kind that the app doesn't know. */
  def?: Pick<SectionKind, 'schema'>
  /** What was typed before, and could not be saved. */
  kept?: SectionEdits & {error: string}
  /** `blocks` only when they were edited. Closes the sheet. */
  onSave: (values: Wire, blocks?: Wire[]) => void
  onToggleHidden: () => unknown
  /** Runs after people were asked. */
  onRemove: () => void
}

/**
 * `about` is worked out from `page`, `index` and the type of the section, so callers don't pass
 * it, and `section` may be missing here.
 */
interface Props extends Omit<BodyProps, 'about' | 'section'> {
  control: DialogControl
  /** Whose section it is. */
  page?: PagePlace
  /**
   * While there is none, the sheet stays mounted without a body, so `control` can be held before a
   * section is chosen.
   */
  section?: Section | null
  /** Its place on the page: two equal sections are two. */
  index: number
  onClose?: () => void
}

/** Edits one section of a page. */
export const SectionSheet = ({control, page, section, index, onClose, ...rest}: Props) => (
  <EditSheet control={control} onClose={onClose} testID="sectionSheet">
    {section && (
      <SheetBody
        key={`${index} ${section.type} ${JSON.stringify(section.settings).length}`}
        about={`section ${hashKey([page, index, section.type])}`}
        section={section}
        {...rest}
      />
    )}
  </EditSheet>
)

/**
 * The part that needs a section. All fields, those of the settings and those inside the entries,
 * share one `photos`, so a picture under way in any of them holds back the save.
 */
export function SheetBody({
  about,
  section,
  def,
  kept,
  onSave,
  onToggleHidden,
  onRemove,
}: BodyProps) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const photos = usePhotosOnWay()
  // What could not be saved comes before the section's own settings as the starting value, so a
  // failed save doesn't cost people their text.
  const {form: values, change} = useOpenForm(about, kept?.values ?? section.settings)
  // Entries carry no key of their own, so each gets its first position: two entries start as 0 and
  // 1. From then on the key belongs to the entry, and `Blocks` finds it by that after a move.
  const [blocks, setBlocks] = useOpenState(`${about}: entries`, (): Block[] =>
    (kept?.blocks ?? section.blocks).map((fields, key) => ({key, fields})),
  )
  // A kind without `def` has no settings to show. The body then says so, but hiding and removing
  // still work.
  const settings = def?.schema.settings ?? []
  const schema = blockFields(def)
  const keys = settings.map(({key}) => key)
  // The keys serve only the rows on screen; what is compared and saved is the bare fields.
  const list = blocks.map(({fields}) => fields)
  // The section's own settings are passed as the values, so that half of the comparison comes out
  // equal and only the entries can make this true.
  const hasNewBlocks = isEdited(section, {values: section.settings, blocks: list}, keys)
  // Here `blocks` is left out, so only the settings are compared. With just a heading changed,
  // `hasNewBlocks` is false and `isDirty` true.
  const isDirty = hasNewBlocks || isEdited(section, {values}, keys)
  useEditUnsaved(isDirty, true)

  const name = nameOfSection(i18n._.bind(i18n), section.type)
  const save = () => {
    // While a picture is on its way nothing is passed on, and the save has to be pressed again
    // later. Entries that weren't edited go as undefined, which `withEdits` reads as "leave them
    // as they are by now".
    if (!photos.mustWait()) onSave(values, hasNewBlocks ? list : undefined)
  }
  return (
    <EditBody
      title={name}
      label={t`Edit the section ${name}`}
      canSave={isDirty}
      isSaving={false}
      onSave={save}
    >
      <FormError error={kept?.error} />
      {!def && (
        <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>
          {t`This version of the app can’t edit this section.`}
        </Text>
      )}
      {settings.map(setting => (
        <SettingField
          key={setting.key}
          setting={setting}
          value={readSetting(values, setting.key) ?? setting.first}
          onChange={value => change({[setting.key]: value})}
          onBusy={photos.onBusy}
        />
      ))}
      {schema.length > 0 && (
        <View style={a.gap_sm}>
          <FieldLabel label={t`Entries`} />
          <Blocks schema={schema} blocks={blocks} onChange={setBlocks} onBusy={photos.onBusy} />
        </View>
      )}
      <Actions
        name={name}
        isHidden={!!section.hidden}
        onToggleHidden={onToggleHidden}
        onRemove={onRemove}
      />
    </EditBody>
  )
}

interface ActionsProps extends Pick<BodyProps, 'onToggleHidden' | 'onRemove'> {
  name: string
  isHidden: boolean
}

/** What can be done with the section as a whole. What was typed stays. */
function Actions({name, isHidden, onToggleHidden, onRemove}: ActionsProps) {
  const {t} = useLingui()
  // The press wraps `onToggleHidden` in an async function, so `once` gets a promise whether the
  // callback returns one or not. The button is disabled while `isBusy` holds.
  const {isBusy, once} = useOnce()
  // The remove button only opens this question; `onRemove` hangs on its confirm button.
  const question = Prompt.usePromptControl()
  const toggle = isHidden ? t`Show the section` : t`Hide the section`
  const remove = t`Remove the section`
  return (
    <View style={[a.gap_sm, a.pt_md]}>
      <Button
        testID="sectionHide"
        label={toggle}
        size="large"
        color="secondary"
        aria-busy={isBusy}
        disabled={isBusy}
        onPress={() => once(async () => onToggleHidden())}
      >
        <ButtonIcon icon={isHidden ? Eye : EyeSlash} position="left" />
        <ButtonText>{toggle}</ButtonText>
      </Button>
      <Button
        testID="sectionRemove"
        label={remove}
        size="large"
        color="negative_subtle"
        onPress={question.open}
      >
        <ButtonIcon icon={Trash} position="left" />
        <ButtonText>{remove}</ButtonText>
      </Button>
      <Prompt.Basic
        control={question}
        title={t`Remove this section?`}
        description={t`“${name}” will be removed from the page, with everything in it.`}
        confirmButtonCta={remove}
        confirmButtonColor="negative"
        onConfirm={onRemove}
      />
    </View>
  )
}
