/*
 * Lists the offices as cards and holds the dialogs for adding, changing and deleting one. Changing
 * and deleting share a single `office` state: `open` stores the pressed office and opens the
 * dialog, which reads its data from there. The dialogs are mounted beside the page and not inside
 * the cards, so one set serves all offices and doesn't depend on a card staying in the list.
 * Saving goes through the mutations, while the list comes from the query.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {Briefcase_Stroke2_Corner2_Rounded as Briefcase} from '@/components/icons/Briefcase'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {Empty} from '@/components/notes/Empty'
import {RowMenu} from '@/components/shop/seller-list/RowMenu'
import {HeadButton} from '@/components/studio/StudioScreen/StudioHead'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Office} from '@/lib/distribution/api/types'
import {AnswerPage} from '@/screens/distribution/kit/AnswerPage'
import {Card} from '@/screens/distribution/kit/Card'
import {useDir} from '@/screens/distribution/kit/dir'
import {useOfficeMutations} from '@/state/distribution/queries/mutations'
import {useDistributionOffices} from '@/state/distribution/queries/queries'
import {DeleteOffice} from './DeleteOffice'
import {PlaceDialog} from './PlaceDialog'

/** The groups that agents belong to. */
export function OfficesScreen() {
  const {t} = useLingui()
  const query = useDistributionOffices()
  const {create, update} = useOfficeMutations()
  const adding = Dialog.useDialogControl()
  const editing = Dialog.useDialogControl()
  const deleting = Dialog.useDialogControl()
  // It isn't cleared when a dialog closes, so the texts don't vanish while the dialog goes away.
  // It is undefined only until a card is first used.
  const [office, setOffice] = useState<Office>()
  // Stores the office in the same press that opens the dialog. Without that, the dialog would show
  // the office used before, or none.
  const open = (control: Dialog.DialogControl, one: Office) => {
    setOffice(one)
    control.open()
  }
  // Shared by the button in the header and the one on the empty page, which both open the dialog
  // for a new office.
  const label = t`Add an office`
  // The two place dialogs treat an empty commune differently. A new office has none to lose, so it
  // is passed as undefined. A changed office passes null, which states outright that the commune
  // is to be empty, whereas an undefined field would be dropped from JSON and look like one that
  // wasn't touched.
  return (
    <>
      <AnswerPage
        testID="distributionOffices"
        title={t`Offices`}
        actions={<HeadButton testID="addOffice" icon={Plus} label={label} onPress={adding.open} />}
        query={query}
        failed={t`The offices could not be loaded.`}
        loading={<Loading rows={4} subtitle />}
      >
        {offices =>
          offices.length ? (
            offices.map(one => (
              <OfficeCard
                key={one.id}
                office={one}
                onEdit={() => open(editing, one)}
                onDelete={() => open(deleting, one)}
              />
            ))
          ) : (
            <Empty
              icon={Briefcase}
              sentence={t`Agents who work together belong to one office.`}
              action={{label, onPress: adding.open, primary: true}}
              page
            />
          )
        }
      </AnswerPage>
      <PlaceDialog
        control={adding}
        title={t`New office`}
        label={t`Add`}
        failed={t`The office could not be added.`}
        save={({name, commune}) => create.mutateAsync({name, commune: commune || undefined})}
      />
      <PlaceDialog
        control={editing}
        title={t`Change the office`}
        label={t`Save`}
        failed={t`The office could not be saved.`}
        place={office}
        save={async ({name, commune}) =>
          office && update.mutateAsync({id: office.id, name, commune: commune || null})
        }
      />
      <DeleteOffice control={deleting} office={office} />
    </>
  )
}

interface CardProps {
  office: Office
  onEdit: () => void
  onDelete: () => void
}

/**
 * Pressing the body of the card edits the office; the menu beside it offers the same and deletion
 * as well. The menu is a sibling of the pressable and not its child, so that a press on the menu
 * doesn't also open the editor.
 */
function OfficeCard({office: {id, name, commune}, onEdit, onDelete}: CardProps) {
  // Builds the spoken label of the card. A label on the pressable is read in place of the texts
  // inside it, so the commune has to be in there along with the name.
  const {listed} = useReading()
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {row} = useDir()
  return (
    <Card style={[row, a.align_center]}>
      <Pressable
        testID={`office-${id}`}
        role="button"
        accessibilityLabel={listed([name, commune])}
        accessibilityHint={t`Opens the office to change it`}
        onPress={onEdit}
        style={({pressed}) => [a.flex_1, a.p_lg, a.gap_2xs, pressed && {opacity: 0.6}]}
      >
        <Text numberOfLines={2} style={[a.text_md, a.font_bold, a.leading_snug]}>
          {name}
        </Text>
        {!!commune && <Text style={[a.text_sm, text_contrast_medium]}>{commune}</Text>}
      </Pressable>
      <View style={a.px_sm}>
        <RowMenu
          label={t`More about ${name}`}
          items={[
            {label: t`Edit`, icon: Pencil, onPress: onEdit},
            {label: t`Delete`, icon: Trash, onPress: onDelete},
          ]}
        />
      </View>
    </Card>
  )
}
