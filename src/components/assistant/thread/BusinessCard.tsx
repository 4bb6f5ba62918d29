import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {StyleSheet, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {shareMyShop, shownLink} from '@/components/shop/shop-share/share'
import {Money} from '@/components/studio-kit/Money'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {formatDuration} from '@/lib/bookings/durations'
import {shopProjectOf} from '@/lib/business/shop-project'
import {storeLinkUrl} from '@/lib/links/store'
import {secureUrl} from '@/lib/links/urls'
import {isolated} from '@/lib/strings/text'
import {useSellerPublicServicesQuery} from '@/state/bookings/queries/services/services'
import {openBusinessStatus} from '@/state/business/business'
import {useProjectStoreQuery, useProjectsQuery} from '@/state/business/queries/projects'
import {openExplore} from '@/state/home/explore/open'
import {BUSINESS} from '@/state/home/explore/tabs'
import {useSession} from '@/state/session'
import {navigate} from '@/state/shell/navigation/ref'
import {useSellerProductsQuery} from '@/state/shop/queries/products'
import {useStoreProfileQuery} from '@/state/shop/queries/store'

interface Thing {
  id: string
  title: string
  image?: string
  price?: number | null
  currency?: string | null
  durationMinutes?: number | null
}

interface Props {
  name: string
  /** Its address without the scheme, as people read it. */
  address?: string
  things: readonly Thing[]
  onShare: () => void
  onOpen: () => void
}

const SHOWN = 3

/** A business that has come about. */
export function BusinessCard({name, address, things, onShare, onOpen}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const shown = things.slice(0, SHOWN)
  return (
    <View style={[a.gap_md, a.overflow_hidden, atoms.border_contrast_low, styles.card]}>
      <View style={a.gap_2xs}>
        <Text accessibilityRole="header" style={[a.text_xl, a.font_bold, a.leading_snug]}>
          {name}
        </Text>
        {!!address && (
          <Text numberOfLines={1} style={[a.text_sm, atoms.text_contrast_medium]}>
            {isolated(address)}
          </Text>
        )}
      </View>
      {shown.length > 0 && (
        <View style={[row, a.gap_sm]}>
          {shown.map(thing => (
            <ThingTile key={thing.id} thing={thing} />
          ))}
        </View>
      )}
      <View style={[row, a.gap_sm]}>
        <Button
          label={t`Share your shop`}
          color="primary"
          size="small"
          style={a.flex_1}
          onPress={onShare}
        >
          <ButtonText>{t`Share`}</ButtonText>
        </Button>
        <Button
          label={t`Open your shop`}
          color="secondary"
          size="small"
          style={a.flex_1}
          onPress={onOpen}
        >
          <ButtonText>{t`Open`}</ButtonText>
        </Button>
      </View>
    </View>
  )
}

function ThingTile({thing}: {thing: Thing}) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {title, image, price, currency, durationMinutes} = thing
  const minutes = Math.round(durationMinutes || 0)
  return (
    <View style={[a.gap_xs, styles.tile]}>
      <Image
        accessibilityIgnoresInvertColors
        source={image}
        contentFit="cover"
        style={[atoms.bg_contrast_50, styles.picture]}
      />
      <Text numberOfLines={1} style={[a.text_sm, a.font_medium]}>
        {title}
      </Text>
      {!!price && price > 0 && <Money size="sm" amount={price} currency={currency ?? ''} />}
      {minutes > 0 && (
        <Text style={[a.text_sm, atoms.text_contrast_medium]}>
          {minutes % 60 ? t`${minutes} min` : formatDuration(minutes, i18n)}
        </Text>
      )}
    </View>
  )
}

/** The user's own business, as it stands now: the one that was not there `before`, else their first shop. */
export function OwnBusinessCard({before}: {before?: readonly string[]}) {
  const {i18n} = useLingui()
  const {did = '', handle = ''} = useSession().currentAccount ?? {}
  const {data: projects} = useProjectsQuery()
  const another =
    before && projects?.find(({id, store}) => store?.kind === 'project' && !before.includes(id))
  const first = useStoreProfileQuery(did).data
  const own = useProjectStoreQuery(another?.id).data
  const products = useSellerProductsQuery(did, 'active', true, another?.id).data
  const services = useSellerPublicServicesQuery({sellerDid: did}).data
  const store = another ? own : first
  const project = another ?? shopProjectOf(projects)
  const name = store?.storeName?.trim()
  if (!name) return null
  const offered = services?.services.filter(one => !another || one.projectId === another.id) ?? []
  const things = [...(products?.pages.flatMap(page => page.products) ?? []), ...offered].map(
    thing => ({...thing, image: thing.images?.[0]}),
  )
  const link = secureUrl(another?.publicUrl) || storeLinkUrl({...store, handle})
  return (
    <BusinessCard
      name={name}
      address={shownLink(link)}
      things={things}
      onShare={() => void shareMyShop(i18n, name, link)}
      onOpen={() => {
        if (!project) return navigate('Store', {sellerDid: did})
        openBusinessStatus(project.id)
        openExplore(BUSINESS)
      }}
    />
  )
}

const styles = StyleSheet.create({
  card: {borderRadius: 20, borderWidth: StyleSheet.hairlineWidth, padding: 14},
  tile: {flex: 1, maxWidth: '33%'},
  picture: {width: '100%', aspectRatio: 1, borderRadius: 14},
})
