import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useReading} from '@/components/kit/reading'
import {ReportSeller} from '@/components/moderation/report/ReportSeller'
import {useOpenLink} from '@/components/open-link/useOpenLink'
import type {PageProps} from '@/components/Pager/PagerItem'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {storeLinkDisplay, storeLinkUrl} from '@/lib/links/store'
import {takesCards} from '@/lib/orders/payment'
import {forceLTR} from '@/lib/strings/text'
import type {StoreProfile} from '@/lib/trade/api/types'
import {returnWords} from '@/screens/shop/Product/words'
import {useWay} from '@/state/shop/house'
import {AboutSection} from './AboutSection'
import {type Source, StoreList} from './StoreList'

interface Props {
  page: PageProps
  store: StoreProfile
  handle: string | undefined
  source: Source
}

interface Section {
  title: string
  lines: (string | undefined)[]
  onPress?: () => void
}

/** What a store says of itself, and how it deals with its buyers. */
export function AboutTab({page, store, handle, source}: Props) {
  const {t} = useLingui()
  const openLink = useOpenLink()
  const {sellerDid, storeName, storeDescription, whatsappNumber, codEnabled} = store
  const way = useWay({sellerDid, sellerHandle: handle}, {name: storeName, shop: store})
  const {storefrontSlug, storefrontCustomDomain, customDomain, returnPolicy} = store
  const link = {storefrontSlug, storefrontCustomDomain, customDomain, handle}
  const isOnWeb = !!(handle || storefrontCustomDomain || customDomain)
  const hasStore = store.storeName !== undefined
  const sections: Section[] = [
    {title: t`About the shop`, lines: [storeDescription?.trim()]},
    {
      title: t`Payment`,
      lines: hasStore
        ? [
            codEnabled === false ? undefined : t`In cash on delivery`,
            takesCards(store) ? t`By card` : undefined,
            store.paymentInstructions?.trim(),
          ]
        : [],
    },
    {
      title: t({message: 'Returns', context: 'What a shop takes back'}),
      lines: [returnPolicy && t(returnWords(returnPolicy))],
    },
    {title: t`Address`, lines: [way?.spot?.label || store.city]},
    {title: t`Phone`, lines: [whatsappNumber ? forceLTR(whatsappNumber) : undefined]},
    {
      title: t`On the web`,
      lines: [isOnWeb ? forceLTR(storeLinkDisplay(link)) : undefined],
      onPress: () => void openLink(storeLinkUrl(link)),
    },
  ]
  return (
    <StoreList
      page={page}
      items={sections.filter(({lines}) => lines.some(Boolean))}
      keyOf={({title}) => title}
      render={section => <Lines {...section} />}
      foot={
        store.sellerDid ? (
          <View style={a.px_lg}>
            <ReportSeller did={store.sellerDid} />
          </View>
        ) : undefined
      }
      loading={null}
      empty={{icon: Bag, sentence: t`The shop has not said anything about itself yet.`}}
      source={source}
    />
  )
}

function Lines({title, lines, onPress}: Section) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {alignStart} = useReading()
  return (
    <View style={[a.px_lg, a.pb_2xl]}>
      <AboutSection title={title} txt={atoms.text.color}>
        {lines.filter(Boolean).map(line =>
          onPress ? (
            <View key={line} style={alignStart}>
              <Pressable
                accessibilityRole="link"
                accessibilityHint={t`Opens the page of the shop`}
                hitSlop={10}
                onPress={onPress}
              >
                <Text style={[a.text_md, {color: palette.primary_600}]}>{line}</Text>
              </Pressable>
            </View>
          ) : (
            <Text key={line} emoji selectable style={[a.text_md, atoms.text_contrast_high]}>
              {line}
            </Text>
          ),
        )}
      </AboutSection>
    </View>
  )
}
