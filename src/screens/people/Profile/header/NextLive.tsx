import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Calendar_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/Calendar'
import {Row} from '@/components/studio-kit/Row'
import {atoms as a} from '@/components/theme'
import {whenOf} from '@/screens/live/Schedule/when'
import {useTickEveryMinute} from '@/state/device/tick'
import {useLiveStreamOf} from '@/state/live/live-now'
import {useScheduledStreamsQuery} from '@/state/live/queries/schedule'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useIsInFront} from '@/state/shell/navigation/in-front'

const EARLY_MS = 1_800_000

/** The next live that an account has planned. It leads to where one asks to be reminded. */
export function NextLive({did}: {did: string}) {
  const {t, i18n} = useLingui()
  const navigation = useNavigationDeduped()
  const {data = [], isLoading} = useScheduledStreamsQuery(did, useIsInFront())
  const now = new Date(useTickEveryMinute())
  // Later it would push the tabs and posts down.
  const [isLate] = useState(isLoading)
  // The face leads to the one that has begun, maybe a little early.
  const isLive = useLiveStreamOf(did) !== undefined
  const [next] = data
    .filter(({startsAt}) => !isLive || Date.parse(startsAt) > now.getTime() + EARLY_MS)
    .toSorted((one, other) => Date.parse(one.startsAt) - Date.parse(other.startsAt))
  if (isLate || !next) return null
  return (
    <View style={a.px_lg}>
      <Row
        testID="profileNextLive"
        icon={Calendar}
        title={next.title}
        subtitle={whenOf(next.startsAt, i18n, now)}
        chevron
        accessibilityHint={t`Opens the planned lives`}
        onPress={() => navigation.push('Schedule', {hostDid: did})}
      />
    </View>
  )
}
