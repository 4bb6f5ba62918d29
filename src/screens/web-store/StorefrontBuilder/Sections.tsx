/*
 * Shows the sections of a page as a list and lets them be added, moved, hidden, edited and
 * deleted. The rows belong to the page editor; all changes go back through `change` as functions
 * of the newest rows, so nothing is overwritten by an older list. The only state kept here is the
 * id of the section in the sheet, from which its row, position and kind are worked out at each
 * render.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import Animated, {FadeIn, FadeOut, LinearTransition} from 'react-native-reanimated'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {Empty} from '@/components/notes/Empty'
import {atoms as a} from '@/components/theme'
import {AddSectionDialog} from '@/components/web-store/builder/AddSectionDialog'
import {SectionRow} from '@/components/web-store/builder/SectionRow'
import {SectionSheet} from '@/components/web-store/section-sheet/SectionSheet'
import {kindOfSection, newSection, type Section, type SectionKind} from '@/lib/web-store/kinds'
import {normalizeToSchema} from '@/lib/web-store/look/schema'
import {nameOfSection} from '@/lib/web-store/words'
import {useHaptics} from '@/state/preferences/useHaptics'
import {askFirst} from '@/state/shell/ask-first'
import {changeRow, moveRow, type Row, removeRow, rowOf} from '@/state/web-store/page-draft'
import type {PageEditor} from './usePageEditor'

interface Props extends Pick<PageEditor, 'place' | 'change'> {
  rows: readonly Row[]
}

const MOVES = LinearTransition.duration(180)

/** The sections of the page in their order, and the way to more of them. */
export function Sections({place, rows, change}: Props) {
  const {t, i18n} = useLingui()
  const playHaptic = useHaptics()
  const adding = useDialogControl()
  const sheet = useDialogControl()
  const [editedId, setEditedId] = useState(0)
  // Looked up by id, because positions shift when rows move. If no row has the id, `index` is -1
  // and both `edited` and `def` are undefined.
  const index = rows.findIndex(({id}) => id === editedId)
  const edited = rows[index]
  const def = edited && kindOfSection(edited.type)

  const edit = (id: number) => {
    setEditedId(id)
    sheet.open()
  }
  const add = (kind: SectionKind) => {
    // Made outside the updater, so that its id is known for `edit` and a repeated run of the
    // updater does not make another row. The sheet then opens on the new section.
    const row = rowOf(newSection(kind))
    change(now => [...now, row])
    edit(row.id)
  }
  // Works on the section last opened for editing, so `edit` must have set its id first.
  const changeOne = (part: Partial<Section>) => change(now => changeRow(now, editedId, part))
  // The row is removed by id from the rows as they are once the answer is in, so changes made
  // while the question was open are kept.
  const askRemove = async ({id, type}: Row) => {
    const name = nameOfSection(words => i18n._(words), type)
    const title = t`Delete this section?`
    const message = t`“${name}” will be removed from the page, with everything in it.`
    const answers = {no: t`Cancel`, yes: t`Delete`, isDestructive: true}
    if (await askFirst({title, message, ...answers})) change(now => removeRow(now, id))
  }
  return (
    <>
      {rows.length === 0 && <Empty sentence={t`This page is empty. Add its first section.`} />}
      <View style={a.gap_sm}>
        {rows.map((row, at) => (
          <Animated.View
            key={row.id}
            layout={MOVES}
            entering={FadeIn.duration(160)}
            exiting={FadeOut.duration(120)}
          >
            <SectionRow
              section={row}
              index={at}
              isLast={at === rows.length - 1}
              onMove={by => {
                playHaptic('Light')
                // The id names the row, and `by` says how far it goes from where it is then.
                change(now => moveRow(now, row.id, by))
              }}
              onEdit={() => edit(row.id)}
              onHide={hidden => {
                playHaptic('Light')
                change(now => changeRow(now, row.id, {hidden}))
              }}
              onDelete={() => void askRemove(row)}
            />
          </Animated.View>
        ))}
      </View>
      <Button
        testID="addSection"
        label={t`Add a section`}
        size="large"
        color="secondary"
        onPress={adding.open}
      >
        <ButtonIcon icon={Plus} position="left" />
        <ButtonText>{t`Add a section`}</ButtonText>
      </Button>
      <AddSectionDialog control={adding} onAdd={add} />
      <SectionSheet
        control={sheet}
        page={place}
        section={edited}
        index={index}
        def={def}
        onSave={(values, blocks) => {
          // The keys of the kind's schema decide how the values are normalized; without a known
          // kind the list is empty.
          const keys = def?.schema.settings.map(({key}) => key) ?? []
          const settings = normalizeToSchema(values, keys)
          sheet.close()
          // `blocks` is passed on only if the sheet gave some. Otherwise the key is absent, so the
          // change does not set the blocks to undefined.
          changeOne({settings, ...(blocks && {blocks})})
        }}
        onToggleHidden={() => changeOne({hidden: !edited?.hidden})}
        onRemove={() => sheet.close(() => change(now => removeRow(now, editedId)))}
      />
    </>
  )
}
