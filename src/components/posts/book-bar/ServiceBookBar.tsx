import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {Pressable, View} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import {servicePriceWords} from '@/components/bookings/service/words'
import {Calendar_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/Calendar'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {BarInTime} from '@/components/posts/BarInTime'
import {BarBadge} from '@/components/posts/buy-bar/badges'
import {BAR, PRESSED, useBarInk} from '@/components/posts/buy-bar/look'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {readServiceArchetype} from '@/lib/bookings/api/archetype'
import type {Service} from '@/lib/bookings/api/services/record'
import {roleIn} from '@/lib/bookings/role-of-reader'
import {knownPostService, useServiceByPostUri} from '@/state/bookings/queries/services/by-post'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

interface Props {
  post: Pick<PostView, 'uri'>
  /** A row of a feed. Its page has looked up all of its posts. */
  inFeed?: boolean
}

/** Under a post that announces a service: the way to book it, or what it means to whoever offers it. */
export function ServiceBookBar({post: {uri}, inFeed = false}: Props) {
  const queryClient = useQueryClient()
  // Nearly all rows of a feed: they cost nothing.
  if (inFeed && knownPostService(queryClient, uri) === null) return null
  return <Bar key={uri} uri={uri} inFeed={inFeed} />
}

function Bar({uri, inFeed}: {uri: string; inFeed: boolean}) {
  const did = useSession().currentAccount?.did
  const answer = useServiceByPostUri(uri, !inFeed)
  const service = answer.data
  const role = roleIn(service, did)
  const Shown = role && VIEWS[role]
  return (
    <BarInTime answeredAt={inFeed && service ? answer.dataUpdatedAt : 0}>
      {service && Shown && <Shown service={service} />}
    </BarInTime>
  )
}

function AffiliateEarningsBadge({service: {title}}: {service: Service}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <BarBadge
      icon={Clock}
      label={t`You recommend ${title}`}
      hint={t`Opens what you have earned`}
      end={t`You earn`}
      onPress={() => navigation.navigate('AffiliateEarnings')}
    />
  )
}

function OwnServiceBadge({service: {id, title}}: {service: Service}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <BarBadge
      icon={Calendar}
      label={t`You offer ${title}`}
      hint={t`Opens the service to change it`}
      end={t`Edit`}
      onPress={() => navigation.navigate('EditService', {serviceId: id})}
    />
  )
}

function BookBar({service}: {service: Service}) {
  const {listed} = useReading()
  const {t, i18n} = useLingui()
  const row = useRow()
  const {atoms} = useTheme()
  const color = useBarInk()
  const navigation = useNavigationDeduped()
  const {id, title} = service
  const price = servicePriceWords(service, i18n, readServiceArchetype(service).bookingUnit)
  return (
    <Pressable
      testID="serviceBookBar"
      role="button"
      accessibilityLabel={listed([title, price])}
      accessibilityHint={t`Opens the service`}
      onPress={() => navigation.push('ServiceDetail', {serviceId: id, source: 'post'})}
      style={({pressed}) => [row, a.gap_sm, a.px_md, BAR, {minHeight: 48}, pressed && PRESSED]}
    >
      <Calendar size="md" fill={color} />
      <View style={[a.flex_1, {minWidth: 0}]}>
        <Text emoji numberOfLines={1} style={[a.text_sm, a.font_medium, a.leading_snug]}>
          {title}
        </Text>
        <Text
          numberOfLines={1}
          style={[a.text_sm, a.tabular, a.leading_snug, atoms.text_contrast_medium]}
        >
          {price}
        </Text>
      </View>
      <Text style={[a.text_sm, a.font_bold, {color}]}>
        {t({message: 'Book', context: 'To reserve a time'})}
      </Text>
    </Pressable>
  )
}

const VIEWS = {affiliate: AffiliateEarningsBadge, seller: OwnServiceBadge, buyer: BookBar}
