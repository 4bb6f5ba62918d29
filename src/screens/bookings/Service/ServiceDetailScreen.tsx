import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {Pressable, View} from 'react-native'
import {ArrowOutOfBox_Stroke2_Corner0_Rounded as Share} from '@/components/icons/ArrowOutOfBox'
import {CalendarDays_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/CalendarDays'
import * as Layout from '@/components/Layout'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a, useTheme} from '@/components/theme'
import {NotShown} from '@/components/trade/NotShown'
import type {Service} from '@/lib/bookings/api/services/record'
import {shareText} from '@/lib/links/share'
import {listingLinkUrl} from '@/lib/links/store'
import {useServiceQuery} from '@/state/bookings/queries/services/services'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useShutOut} from '@/state/people/useShutOut'
import {photoFlightPageReady} from '@/state/posts/handoffs/photo-flight'
import {useSession} from '@/state/session'
import {useMinimalShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {useRefreshOnFocus} from '@/state/shell/navigation/useRefreshOnFocus'
import {ServiceDetailBody} from './ServiceDetailBody'

/** The page of one service that can be booked. */
export function ServiceDetailScreen({route: {params}}: ScreenProps<'ServiceDetail'>) {
  const {t} = useLingui()
  useMinimalShell()
  const {data, error: failure, refetch} = useServiceQuery(params.serviceId)
  useRefreshOnFocus(refetch)
  const {data: sellerProfile} = useProfileQuery({did: data?.sellerDid})
  const shutOut = useShutOut(data?.sellerDid)
  const service = shutOut ? undefined : data
  const error = shutOut ?? failure
  const did = useSession().currentAccount?.did
  // The picture of a market's card flies no further than to the page.
  useEffect(photoFlightPageReady, [])
  return (
    <Layout.Screen testID="serviceDetailScreen">
      <Layout.ViewHeader
        title={service?.title ?? t`Service`}
        renderButton={() =>
          service && <ShareButton service={service} handle={sellerProfile?.handle} />
        }
      />
      {service ? (
        <ServiceDetailBody
          key={service.id}
          service={service}
          sellerProfile={sellerProfile}
          isOwn={did === service.sellerDid}
        />
      ) : error ? (
        <NotShown
          error={error}
          gone={{
            icon: Calendar,
            title: t`This can’t be booked any more`,
            message: t`The seller has removed it.`,
          }}
          sentence={t`This service could not be loaded.`}
          onRetry={refetch}
        />
      ) : (
        <View style={[a.flex_1, a.align_center, a.justify_center]}>
          <Loader size="2xl" />
        </View>
      )}
    </Layout.Screen>
  )
}

function ShareButton({service: {id, title}, handle}: {service: Service; handle?: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const share = () => {
    const url = listingLinkUrl({kind: 'service', id})
    const message = handle ? t`Book “${title}” with @${handle}: ${url}` : t`Book “${title}”: ${url}`
    shareText(message, title).catch(() => {})
  }
  return (
    <Pressable
      role="button"
      accessibilityLabel={t`Share`}
      accessibilityHint={t`Opens the ways to share it`}
      hitSlop={10}
      onPress={share}
      style={({pressed}) => [{padding: 8}, pressed && {opacity: 0.6}]}
    >
      <Share size="md" fill={atoms.text.color} />
    </Pressable>
  )
}
