/*
 * Shows the shop being opened and, once that is done, what its owner can do with it. useOpeningDay
 * gives a status that drives the whole page: it picks the title, the loader or the retry, and
 * whether the part for an open shop is mounted. That part builds one link from the store and the
 * handle, and the QR code, the card, the posts and the line for other profiles all use it. The way
 * back to the questions is a change of the step in the shared answers, not a navigation.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {ScrollView, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {SectionTitle} from '@/components/kit/SectionTitle'
import * as Layout from '@/components/Layout'
import {Loader} from '@/components/Loader/Loader'
import {QrCodeInner} from '@/components/QrCode/QrCode'
import {copyText, shownLink, tiktokBio} from '@/components/shop/shop-share/share'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import type {Ledger} from '@/lib/business/api/seller-onboarding'
import {buildOpeningPosts} from '@/lib/business/opening-posts'
import {storeLinkUrl} from '@/lib/links/store'
import {headOf, isolated} from '@/lib/strings/text'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {answer, STEPS, useAnswers} from '@/state/business/seller-onboarding/progress'
import {useOpeningDay} from '@/state/business/seller-onboarding/useOpeningDay'
import {openShopCard} from '@/state/business/shop-card'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {useSession} from '@/state/session'
import {ForAdults} from './Instead'
import {FadeIn, MorphingText} from './motion'
import {OpeningPostCard} from './OpeningPostCard'
import {useToShop} from './useToShop'

/** The shop opens, and its owner tells people about it. */
export function OpeningDayScreen() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // The screen is told to leave out the top inset, so it is added to the padding of the scrolled
  // content instead: an inset of 47 gives 47 + 48 = 95.
  const {top, bottom} = useSafeAreaInsets()
  // A name made of spaces alone becomes empty here, and the page then says "Your shop".
  const typed = useAnswers().shopName.trim()
  // The typed name and the fallback go in separately, so the hook can tell a name that was given
  // from one that was not.
  const {status, ledger, ageRefusal, retry} = useOpeningDay(typed, t`Your shop`)
  const shopName = typed || t`Your shop`
  const titles = useTitles(shopName)
  // This stands after the hooks, since returning before one of them would change their order
  // between renders. An age that is merely unknown does not end up here: it is told in Failed,
  // with a retry.
  if (ageRefusal === 'young') return <ForAdults />
  return (
    <Layout.Screen testID="openingDay" noInsetTop style={atoms.bg}>
      <ScrollView
        contentContainerStyle={[
          a.px_xl,
          a.gap_xl,
          a.w_full,
          a.self_center,
          {flexGrow: 1, maxWidth: 480, paddingTop: top + 48, paddingBottom: bottom + 32},
          status !== 'done' && a.justify_center,
        ]}
      >
        <View accessibilityLiveRegion="polite" style={[a.align_center, a.gap_md]}>
          <MorphingText
            text={titles[status]}
            style={[a.text_3xl, a.font_bold, a.text_center, a.leading_snug]}
          />
          {status === 'pending' && <Loader size="xl" />}
          {status === 'failed' && (
            <Failed isAgeUnknown={ageRefusal === 'unknown'} onRetry={retry} />
          )}
        </View>
        <FadeIn visible={status === 'done'}>
          <Open shopName={shopName} ledger={ledger} />
        </FadeIn>
      </ScrollView>
    </Layout.Screen>
  )
}

/** A long name must not push out what became of the shop. */
const LONGEST = 28

/**
 * The keys are the statuses of useOpeningDay, as the page looks its title up with titles[status].
 * A new status needs a title here.
 */
function useTitles(name: string) {
  const {t} = useLingui()
  // A name of 28 is kept whole. One of 29 is cut to a head of 27 plus the ellipsis, so it comes to
  // 28 again; trimEnd removes a space that would stand before the ellipsis.
  const shopName = name.length > LONGEST ? `${headOf(name, LONGEST - 1).trimEnd()}…` : name
  return {
    pending: t`Opening ${shopName}…`,
    done: t`${shopName} is open`,
    failed: t`${shopName} is not open yet`,
  }
}

/**
 * What stands under the title after a failure. Both buttons are offered whatever the cause, and
 * only the sentence differs for an unknown age. Changing the answers sets nothing but the step,
 * from which SellerOnboardingScreen picks the page to render.
 */
function Failed({isAgeUnknown, onRetry}: {isAgeUnknown: boolean; onRetry: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <>
      <Text style={[a.text_md, a.leading_snug, a.text_center, atoms.text_contrast_medium]}>
        {isAgeUnknown
          ? t`Only adults can open a shop. Tell us when you were born, and we’ll carry on.`
          : t`Your answers are kept. Try again in a moment.`}
      </Text>
      <Button
        testID="openingRetry"
        label={t`Try again`}
        size="large"
        color="primary"
        onPress={onRetry}
        style={a.mt_md}
      >
        <ButtonText>{t`Try again`}</ButtonText>
      </Button>
      <Button
        testID="openingBack"
        label={t`Change my answers`}
        size="large"
        color="secondary"
        variant="ghost"
        onPress={() => answer({step: STEPS.money})}
      >
        <ButtonText>{t`Change my answers`}</ButtonText>
      </Button>
    </>
  )
}

/**
 * Mounted only when the status is done, so its queries and posts are not set up while the shop is
 * still opening. The ledger may be absent, and Made then shows nothing.
 */
function Open({shopName, ledger}: {shopName: string; ledger?: Ledger}) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {typed} = useReading()
  const toShop = useToShop()
  // Without a current account the empty object keeps the destructuring from throwing, and handle
  // is undefined.
  const {handle} = useSession().currentAccount ?? {}
  const {data: store} = useOwnStoreQuery()
  const {vertical, items} = useAnswers()
  // While the store is loading, spreading undefined adds nothing, so the link rests on the handle
  // alone. It is computed anew on each render, and what is built from it follows when the store
  // arrives.
  const link = storeLinkUrl({...store, handle})
  // The posts are built by a plain function, not a hook, so it is handed the translator; bind
  // keeps the i18n object as its this. Blank items are left out: "Tea ", " " and "Jam" give the
  // titles Tea and Jam.
  const posts = buildOpeningPosts({
    _: i18n._.bind(i18n),
    vertical,
    shopName,
    itemTitles: items.map(item => item.trim()).filter(Boolean),
    link,
  })
  // Success is judged by what copyText resolves to. The owner gets a toast either way, because
  // copying shows nothing on the page.
  const copyBio = async () => {
    if (await copyText(tiktokBio(i18n, link))) Toast.show(t`Copied`)
    else Toast.show(t`It could not be copied.`, {type: 'error'})
  }
  return (
    <View style={a.gap_2xl}>
      <Made ledger={ledger} />
      <View style={[a.align_center, a.gap_md]}>
        <View style={[a.p_lg, {borderRadius: 24, backgroundColor: '#FFFFFF'}]}>
          <QrCodeInner link={link} size={168} />
        </View>
        <Text
          numberOfLines={1}
          ellipsizeMode="middle"
          style={[a.text_sm, a.max_w_full, atoms.text_contrast_medium]}
        >
          {isolated(shownLink(link))}
        </Text>
      </View>
      <View style={a.gap_sm}>
        <Button
          testID="openingShop"
          label={t`Go to your shop`}
          size="large"
          color="primary"
          onPress={toShop}
        >
          <ButtonText>{t`Go to your shop`}</ButtonText>
        </Button>
        <Button
          testID="openingShare"
          label={t`Share your shop`}
          size="large"
          color="secondary"
          onPress={() => openShopCard({name: shopName, link, photos: [store?.coverImageUrl]})}
        >
          <ButtonText>{t`Share your shop`}</ButtonText>
        </Button>
      </View>
      <View style={a.gap_md}>
        <SectionTitle style={typed}>{t`Tell people about it`}</SectionTitle>
        {posts.map((text, at) => (
          <OpeningPostCard key={text} text={text} link={link} testID={`openingPost-${at}`} />
        ))}
        <Button
          testID="openingBio"
          label={t`Copy a line for your other profiles`}
          size="small"
          color="secondary"
          variant="ghost"
          onPress={() => void copyBio()}
        >
          <ButtonText>{t`Copy a line for your other profiles`}</ButtonText>
        </Button>
      </View>
    </View>
  )
}

/** What the backend made of the answers, and what it could not make. */
function Made({ledger}: {ledger?: Ledger}) {
  // Turns the counts in the ledger into at most three sentences, one on each line. With 2 services
  // made, no products made and 1 product failed, it says that 2 services can be booked and that 1
  // thing could not be made.
  const {t} = useLingui()
  const {atoms} = useTheme()
  // Failed products and services are told as one sum, since the sentence speaks only of things. A
  // missing ledger or section counts as 0.
  const failed = (ledger?.products?.failed ?? 0) + (ledger?.services?.failed ?? 0)
  const services = ledger?.services?.made ?? 0
  const products = ledger?.products?.made ?? 0
  // Each condition is a comparison, so a line that is left out is exactly false, which is what the
  // filter removes. A bare count would leave a 0 in the list, and it would be printed.
  const lines = [
    services > 0 &&
      t`${plural(services, {
        one: 'People can book # service from now on.',
        other: 'People can book # services from now on.',
      })}`,
    products > 0 &&
      t`${plural(products, {
        one: '# thing is in your shop. Add a picture, and people see it.',
        other: '# things are in your shop. Add pictures, and people see them.',
      })}`,
    failed > 0 &&
      t`${plural(failed, {
        one: '# thing could not be made. You can add it in your shop.',
        other: '# things could not be made. You can add them in your shop.',
      })}`,
  ].filter(line => line !== false)
  // With null the parent has one child fewer, whereas an empty text would still take up a gap
  // above the QR code.
  if (!lines.length) return null
  return (
    <Text style={[a.text_md, a.leading_snug, a.text_center, atoms.text_contrast_medium]}>
      {lines.join('\n')}
    </Text>
  )
}
