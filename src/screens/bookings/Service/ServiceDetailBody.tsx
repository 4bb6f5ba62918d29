import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {useDrawn} from '@/base/useDrawn'
import {About} from '@/components/bookings/service/About'
import {Line} from '@/components/bookings/service/Line'
import {ListingVoices} from '@/components/bookings/service/ListingVoices'
import {SellerRow} from '@/components/bookings/service/SellerRow'
import {ServiceFacts} from '@/components/bookings/service/ServiceFacts'
import {StarRow} from '@/components/bookings/service/StarRow'
import {servicePriceWords} from '@/components/bookings/service/words'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {ReportSeller} from '@/components/moderation/report/ReportSeller'
import {LineText, WhatIsThere} from '@/components/stays/WhatIsThere'
import {factsOf} from '@/components/stays/words'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isByQuoteOnly, readServiceArchetype} from '@/lib/bookings/api/archetype'
import type {Service} from '@/lib/bookings/api/services/record'
import {formatDuration} from '@/lib/bookings/durations'
import {stayFromService} from '@/lib/stays/stay'
import {useServiceReviewSummaryQuery} from '@/state/bookings/queries/services/reviews'
import {RelatedServicesStrip} from './RelatedServicesStrip'
import {ServiceFoot} from './ServiceFoot'
import {ServiceHero} from './ServiceHero'
import {ServiceModeBadge} from './ServiceModeBadge'

interface Props {
  service: Service
  sellerProfile: ProfileViewDetailed | undefined
  isOwn: boolean
}

/** All that is told of a service, and the way to book it. */
export function ServiceDetailBody({service, sellerProfile, isOwn}: Props) {
  const {i18n} = useLingui()
  const {row} = useReading()
  const {atoms} = useTheme()
  const {id, title, description, images, sellerDid, durationMinutes = 0} = service
  const archetype = readServiceArchetype(service)
  const isStay = archetype.bookingUnit === 'night'
  const stay = isStay && stayFromService(service)
  const {data: summary} = useServiceReviewSummaryQuery(id)
  // What lies below the screen's edge doesn't hold up the rest.
  const isDrawn = useDrawn()
  return (
    <>
      <Layout.KeyboardAwareContent style={a.flex_1} contentContainerStyle={{paddingBottom: 32}}>
        <ServiceHero images={images} title={title} />
        <View style={[a.px_lg, a.pt_lg, a.gap_xl]}>
          <View style={a.gap_sm}>
            <View style={[row, a.align_center, a.flex_wrap, a.gap_sm]}>
              {!isStay && <ServiceModeBadge mode={archetype.serviceMode} />}
              {archetype.bookingUnit === 'slot' && durationMinutes > 0 && (
                <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
                  {formatDuration(durationMinutes, i18n)}
                </Text>
              )}
              {!!summary?.totalReviews && <StarRow rating={summary.averageRating} />}
            </View>
            <Text
              emoji
              selectable
              accessibilityRole="header"
              style={[a.text_2xl, a.font_bold, a.leading_snug]}
            >
              {title}
            </Text>
            <Text testID="servicePrice" style={[a.text_xl, a.font_semi_bold, a.tabular]}>
              {servicePriceWords(service, i18n, archetype.bookingUnit)}
            </Text>
          </View>
          <SellerRow service={service} profile={sellerProfile} />
          <Line />
          {!!description?.trim() && <About text={description.trim()} />}
          {stay && (
            <View style={a.gap_sm}>
              {factsOf(stay, i18n).map(fact => (
                <LineText key={fact}>{fact}</LineText>
              ))}
            </View>
          )}
          <ServiceFacts
            service={service}
            // How many a room is for stands above, with its beds.
            archetype={isStay ? {...archetype, capacity: 1} : archetype}
            isStay={isStay}
            isByQuote={isByQuoteOnly(service)}
          />
          {stay && <WhatIsThere stay={stay} />}
          {isDrawn && (
            <>
              <Line />
              <ListingVoices serviceId={id} sellerDid={sellerDid} />
              <ReportSeller did={sellerDid} />
              <RelatedServicesStrip service={service} />
            </>
          )}
        </View>
      </Layout.KeyboardAwareContent>
      <ServiceFoot service={service} isOwn={isOwn} />
    </>
  )
}
