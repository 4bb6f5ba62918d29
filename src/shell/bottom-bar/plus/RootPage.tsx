/*
 * Lays out the start of the plus sheet: two cards abreast, then what waits for the user, then the
 * rows that lead on. Nearly everything here only pushes a route, and PlusStack adds the page and
 * the haptic. Selling is the exception, as it leaves the sheet.
 */
import {useLingui} from '@lingui/react/macro'
import {Briefcase_Stroke2_Corner2_Rounded as Briefcase} from '@/components/icons/Briefcase'
import {Bubbles_Stroke2_Corner2_Rounded as Bubbles} from '@/components/icons/Bubbles'
import {Growth_Stroke2_Corner0_Rounded as Growth} from '@/components/icons/Growth'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Sparkle_Stroke2_Corner0_Rounded as Sparkle} from '@/components/icons/Sparkle'
import {SheetGroup, SheetRow, SheetScroll} from '@/components/MirvakSheet'
import {engineNote} from '@/shell/assistant/pages/engine-note'
import {useAiEngine} from '@/state/assistant/model/state'
import {useNewListing} from '@/state/business/doors/sells'
import {useHaptics} from '@/state/preferences/useHaptics'
import {closePlusSheet, usePlusRows} from '@/state/shell/plus-sheet/plus-store'
import {Abreast, PlusCard, PlusHead} from './kit'
import type {PlusPageProps} from './PlusPage'
import {WaitingRows} from './WaitingRows'

/** The first page of the sheet. */
export function RootPage({push}: PlusPageProps) {
  const {t} = useLingui()
  const haptic = useHaptics()
  // Needed for one line only: the note under the assistant's row, which engineNote words from this
  // status.
  const {status} = useAiEngine()
  // The hook gives back a function, which the card calls when it is pressed; the hook itself has
  // to run at every render.
  const newListing = useNewListing()
  // Rows that the store holds for this page. They come after the fixed ones, bring their own press
  // handlers, and need keys that differ from one another. Unlike the rows above, they get neither
  // a hint nor a haptic from here.
  const rows = usePlusRows()
  return (
    <SheetScroll>
      <PlusHead title={t`Your business`} />
      <Abreast>
        <PlusCard
          testID="plusProjects"
          icon={Briefcase}
          label={t`Projects`}
          hint={t`All that you run`}
          onPress={() => push({name: 'projects'})}
        />
        <PlusCard
          testID="plusSell"
          icon={Bag}
          label={t`Sell something`}
          hint={t`Begins something new to sell`}
          onPress={() => {
            // The haptic of the other cards and rows comes with `push`, which this card does not
            // use, so it gives its own. The sheet is closed before the listing begins, so the new
            // screen does not open beneath it.
            haptic('Light')
            closePlusSheet()
            newListing()
          }}
        />
      </Abreast>
      <WaitingRows />
      <SheetGroup>
        <SheetRow
          icon={Plus}
          label={t`New project`}
          hint={t`A few questions, and it is ready`}
          onPress={() => push({name: 'new-project'})}
        />
        <SheetRow
          icon={Growth}
          label={t`Earn`}
          hint={t`Ways to earn something`}
          onPress={() => push({name: 'earn'})}
        />
        <SheetRow
          icon={Sparkle}
          label={t`Your assistant`}
          note={engineNote(status, t)}
          hint={t`What it does, and what it knows`}
          onPress={() => push({name: 'vorn'})}
        />
        <SheetRow
          icon={Bubbles}
          label={t`Chats`}
          hint={t`Your conversations with the assistant`}
          onPress={() => push({name: 'history'})}
        />
        {rows.map(({key, label, note, onPress}) => (
          <SheetRow key={key} label={label} note={note} onPress={onPress} />
        ))}
      </SheetGroup>
    </SheetScroll>
  )
}
