import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useEffectEvent} from 'react'
import {View} from 'react-native'
import {useIsOnItsWay} from '@/base/useOnce'
import {ActionSentence} from '@/components/actions/sentence/ActionSentence'
import {Button, ButtonText} from '@/components/Button/Button'
import {Still} from '@/components/forms/Still'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {endAction} from '@/state/home/explore/action'
import {STAYS} from '@/state/home/explore/tabs'
import {useOfferPushSoon} from '@/state/notifications/push/usePushPrePrompt'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {pickedStay} from '@/state/stays/picked'
import {prefetchStaySearch} from '@/state/stays/queries/search'
import {searchOf} from '@/state/stays/tiles'
import {useTypedTo} from '../home/explore/sentence/TabSentenceHead'
import {useReturnIsTheTabs} from '../home/explore/sentence/useReturnIsTheTabs'
import {useTabSentence} from '../home/explore/sentence/useTabSentence'

/** The sentence over the beds, or what came of it. */
export function StayTabHead() {
  const queryClient = useQueryClient()
  const action = useTabSentence(STAYS)
  const pick = pickedStay.useValue()
  const isBooking = useIsOnItsWay(`booking ${pick?.id}`)
  useReturnIsTheTabs(STAYS)
  useTypedTo(action)
  const prefetch = useEffectEvent(() => {
    if (action) void prefetchStaySearch(queryClient, searchOf(action.slots))
  })
  const hasAction = action !== undefined
  useEffect(() => {
    if (hasAction) prefetch()
  }, [hasAction])
  if (!action) return null
  return (
    <View style={a.gap_md}>
      <Still isOn={isBooking}>
        <ActionSentence compact action={action} pick={pick?.title} />
      </Still>
      {action.done && <AfterBooking bookingId={action.done.id} />}
    </View>
  )
}

function AfterBooking({bookingId}: {bookingId: string}) {
  const {t} = useLingui()
  const {row} = useReading()
  const navigation = useNavigationDeduped()
  useOfferPushSoon(true, 'purchases')
  return (
    <View testID="stayResult" style={[row, a.gap_sm, a.px_xl]}>
      <Button
        label={t`Your booking`}
        color="primary"
        size="small"
        onPress={() => navigation.navigate('MyBookingDetail', {bookingId})}
      >
        <ButtonText>{t`Your booking`}</ButtonText>
      </Button>
      <Button label={t`Another stay`} color="secondary" size="small" onPress={endAction}>
        <ButtonText>{t`Another stay`}</ButtonText>
      </Button>
    </View>
  )
}
