import type {I18n} from '@lingui/core'
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {ArrowBoxLeft_Stroke2_Corner0_Rounded as Leave} from '@/components/icons/ArrowBoxLeft'
import {CalendarDays_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/CalendarDays'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {PersonGroup_Stroke2_Corner2_Rounded as Group} from '@/components/icons/PersonGroup'
import {useReading} from '@/components/kit/reading'
import {SheetGroup, SheetNoteText, SheetRow} from '@/components/MirvakSheet'
import {JobActions} from '@/components/notifications/own/JobActions'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {foodLinesOf} from '@/lib/food/order'
import {jobTitle} from '@/lib/notifications/own-texts'
import {agreedOf} from '@/lib/orders/agreed'
import {withQuantity} from '@/lib/orders/quantity'
import {isolated, NON_BREAKING_SPACE} from '@/lib/strings/text'
import type {Job} from '@/lib/team/api/jobs'
import {managesTeam} from '@/lib/team/rights'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {countBookedWithMe} from '@/state/bookings/booked-then'
import {hoursFirstAt} from '@/state/bookings/hours/workplaces'
import {useDeclineStaffMutation} from '@/state/bookings/queries/staff'
import {useWorkplaces, type Workplace} from '@/state/business/pill/workplaces'
import {getExploreTab, leaveBusinessTab} from '@/state/home/explore/tab'
import {BUSINESS} from '@/state/home/explore/tabs'
import {useOrderQuery} from '@/state/orders/queries/orders'
import {useHaptics} from '@/state/preferences/useHaptics'
import {askFirst} from '@/state/shell/ask-first'
import {navigate} from '@/state/shell/navigation/ref'
import {staffRoleLabel} from '@/state/studio/rooms/roles'
import {seesStore, setStoreDid} from '@/state/studio/rooms/stores'
import {endsByOwnPress} from '@/state/team/lost-jobs'

/** What there is to do in a store where the user helps out. */
export function WorkBody({storeDid}: {storeDid: string}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const place = useWorkplaces().places.find(one => one.storeDid === storeDid)
  if (!place) return null
  const role = staffRoleLabel(place.member.role, t)
  const seesBookings = seesStore(place.member)
  if (place.pending) {
    // What most people may see there tells nothing of what they would do.
    const isHelper = role === staffRoleLabel('stylist', t)
    return (
      <SheetNoteText>
        {!seesBookings
          ? t`Once you accept, the jobs that you get there and your hours show up here.`
          : isHelper
            ? t`Once you accept, its bookings, your jobs and your hours show up here.`
            : t`What you would do there: ${role}. Once you accept, its bookings and your hours show up here.`}
      </SheetNoteText>
    )
  }
  const goTo = (open: () => void) => () => {
    haptic('Light')
    setStoreDid(storeDid)
    open()
  }
  return (
    <View style={[a.gap_lg, a.pt_lg]}>
      {place.jobs.map(job => (
        <JobCard key={job.id} job={job} />
      ))}
      <SheetGroup>
        {seesBookings && (
          <SheetRow
            testID="workBookings"
            icon={Calendar}
            label={t`Bookings`}
            hint={t`Shows who comes, and when`}
            onPress={goTo(() => navigate('BookingsHub'))}
          />
        )}
        <SheetRow
          testID="workHours"
          icon={Clock}
          label={t`Your hours`}
          hint={t`Says when you are there`}
          onPress={goTo(() => {
            hoursFirstAt.set(storeDid)
            navigate('MyAvailability')
          })}
        />
        {managesTeam(place.member.role) && (
          <SheetRow
            testID="workTeam"
            icon={Group}
            label={t`Team`}
            hint={t`Shows who works in the shop`}
            onPress={goTo(() => navigate('TeamRoom'))}
          />
        )}
      </SheetGroup>
      <SheetGroup>
        <LeaveRow place={place} />
      </SheetGroup>
    </View>
  )
}

/** Whoever has said yes can go again. */
function LeaveRow({place: {storeDid, member, name, jobs}}: {place: Workplace}) {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  const {mutateAsync: leave} = useDeclineStaffMutation()
  const store = name ? isolated(name) : t`the shop`
  const ask = async () => {
    const booked = countBookedWithMe(storeDid)
    const isSure = await askFirst({
      title: t`Leave the team of ${store}?`,
      message: t`You no longer see what goes on there. The jobs that you have go back to the shop.`,
      no: t`Cancel`,
      yes: t`Leave`,
      isDestructive: true,
    })
    if (!isSure) return
    try {
      const jobIds = jobs.map(({id}) => id)
      await endsByOwnPress(jobIds, () => leave(member.id))
      // Whoever has gone to another tab stays there.
      if (getExploreTab() === BUSINESS) leaveBusinessTab()
      Toast.show(t`You have left the team of ${store}`)
      const count = await booked
      if (count === 0) return
      Toast.show(
        count
          ? t`${plural(count, {one: '# booking with you is still to come. Tell the shop.', other: '# bookings with you are still to come. Tell the shop.'})}`
          : t`Ask the shop whether somebody has booked you.`,
        {type: 'warning'},
      )
    } catch (error) {
      Toast.showError(error, t`That did not work. Please try again.`)
    }
  }
  return (
    <SheetRow
      testID="workLeave"
      icon={Leave}
      label={t`Leave the team`}
      hint={t`Asks first`}
      chevron={false}
      disabled={isBusy}
      onPress={() => once(ask)}
    />
  )
}

const thingsOf = (order: CommerceOrder, i18n: I18n) => {
  const {productTitle = '', quantity} = order
  const dishes = foodLinesOf(order)
  return (dishes.length ? dishes : [{title: productTitle, quantity}]).map(one =>
    withQuantity(one.title, one.quantity, i18n),
  )
}

function JobCard({job}: {job: Job}) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {textStart, inLine, listed, row} = useReading()
  const {isBusy, once} = useOnce()
  const {id, orderId, duty, isCod, status} = job
  const {data: order, isLoading} = useOrderQuery(orderId)
  const isInside = duty === 'prep' || duty === 'packing'
  const place = order && agreedOf(order, i18n).find(({key}) => key === 'place')
  // Who brings it needs the street, who cooks or packs it what it is.
  const about = isInside ? order && listed(thingsOf(order, i18n)) : place?.text.split('\n')[0]
  const which = order
    ? inLine(`#${order.orderNumber ?? orderId}`, about)
    : isLoading && NON_BREAKING_SPACE
  const state = status === 'assigned' ? t`It is waiting for your answer` : t`You said yes`
  return (
    <View
      testID={`job-${id}`}
      style={[a.mx_xl, a.p_lg, a.gap_sm, atoms.bg_contrast_25, {borderRadius: 18}]}
    >
      <Pressable
        role="button"
        accessibilityHint={t`Opens the order`}
        onPress={() => navigate('OrderDetail', {orderId})}
        style={({pressed}) => [a.gap_2xs, pressed && {opacity: 0.6}]}
      >
        <View style={[row, a.align_center, a.gap_sm]}>
          <Text style={[a.flex_1, a.text_lg, a.font_semi_bold, a.leading_snug, textStart]}>
            {jobTitle(duty, t)}
          </Text>
          <RowChevron />
        </View>
        <Text style={[a.text_sm, a.leading_snug, textStart, atoms.text_contrast_medium]}>
          {isCod ? t`${state}. It is paid in cash.` : state}
        </Text>
        {!!which && (
          <Text emoji style={[a.text_md, a.leading_snug, textStart]}>
            {which}
          </Text>
        )}
      </Pressable>
      {/* What comes after a yes stands on the order's page: "It is done", and to hand it back, which asks first. */}
      {status === 'assigned' && (
        <JobActions jobId={id} isBusy={isBusy} once={once} onDone={() => {}} />
      )}
    </View>
  )
}
