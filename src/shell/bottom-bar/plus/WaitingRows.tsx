/*
 * Gathers three kinds of waiting work, sales to confirm, open disputes and workplaces with
 * something waiting, into one titled group of rows. Hooks supply the count and the two lists, and
 * a press on a row goes through one shared exit that closes the sheet before it opens the
 * destination. With nothing in any of the three, not even the title is drawn.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Briefcase_Stroke2_Corner2_Rounded as Briefcase} from '@/components/icons/Briefcase'
import {Inbox_Stroke2_Corner0_Rounded as Inbox} from '@/components/icons/Inbox'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {SheetGroup, SheetRow} from '@/components/MirvakSheet'
import {complainantOf} from '@/lib/orders/api/disputes'
import {isolated} from '@/lib/strings/text'
import {openBusinessWork} from '@/state/business/business'
import {useWorkplaces, waitingAt} from '@/state/business/pill/workplaces'
import {openExplore} from '@/state/home/explore/open'
import {BUSINESS} from '@/state/home/explore/tabs'
import {useIsSeller} from '@/state/money/queries/seller'
import {useOrdersSeatCount} from '@/state/notifications/badges/orders-seat'
import {useHaptics} from '@/state/preferences/useHaptics'
import {openOrdersList} from '@/state/shell/navigation/orders-list'
import {navigate} from '@/state/shell/navigation/ref'
import {closePlusSheet} from '@/state/shell/plus-sheet/plus-store'
import {useOpenDisputes} from '@/state/studio/duties/disputes'
import {Section} from './kit'

/** All that the number at "Your business" counts, each with the way to it. */
export function WaitingRows() {
  const {t, i18n} = useLingui()
  const haptic = useHaptics()
  const {count: sales} = useOrdersSeatCount()
  const disputes = useOpenDisputes(useIsSeller()).items
  // Places with nothing waiting are dropped here, so that the check below and the rows agree:
  // somebody with two workplaces and nothing waiting at either gets no row for them.
  const places = useWorkplaces().places.filter(place => waitingAt(place) > 0)
  // Stands after the hook calls, since React needs the same hooks in the same order at each
  // render.
  if (!sales && !disputes.length && !places.length) return null
  // Returns a handler instead of acting at once, so it can be called while rendering. The sheet is
  // told to close before `open` runs.
  const leave = (open: () => void) => () => {
    haptic('Light')
    closePlusSheet()
    open()
  }
  return (
    <Section title={t`Waiting for you`}>
      <SheetGroup>
        {sales > 0 && (
          <SheetRow
            testID="waiting-sales"
            icon={Inbox}
            label={t`Sales to confirm`}
            value={i18n.number(sales)}
            hint={t`Opens your sales`}
            onPress={leave(openOrdersList)}
          />
        )}
        {disputes.map(dispute => {
          const {id, orderId} = dispute
          // An empty or absent name falls back to the general word, so the label doesn't end at
          // its colon.
          const name = isolated(complainantOf(dispute) || t`Customer`)
          return (
            <SheetRow
              key={id}
              testID={`waiting-${id}`}
              icon={Warning}
              label={t`Dispute: ${name}`}
              onPress={leave(() => navigate('Dispute', {orderId, disputeId: id}))}
            />
          )
        })}
        {places.map(place => (
          <SheetRow
            key={place.storeDid}
            testID={`waiting-${place.storeDid}`}
            icon={Briefcase}
            label={place.name || t`Your work`}
            note={
              place.pending
                ? t`You are invited`
                : t`${plural(place.jobs.length, {one: '# job', other: '# jobs'})}`
            }
            onPress={leave(() => {
              // The workplace is handed over first, and only then is the tab opened.
              openBusinessWork(place.storeDid)
              openExplore(BUSINESS)
            })}
          />
        ))}
      </SheetGroup>
    </Section>
  )
}
