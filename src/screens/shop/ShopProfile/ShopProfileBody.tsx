/*
 * Picks what the shop settings show: the form of a loaded shop, an invitation to open one, a
 * loader or an error. `Form` lays the draft from `typed` over the store and compares it with the
 * draft's base. That one comparison decides whether there is anything to save, whether leaving
 * needs care and whether the phone number is at fault. The draft lives outside the components and
 * outlasts them, so it has to be discarded explicitly.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {SendButton} from '@/components/forms/buttons'
import {useLeave} from '@/components/forms/useLeave'
import {useWhileSaving} from '@/components/forms/useWhileSaving'
import {PersonGroup_Stroke2_Corner2_Rounded as Group} from '@/components/icons/PersonGroup'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Trending2_Stroke2_Corner2_Rounded as Trend} from '@/components/icons/Trending2'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import {Empty} from '@/components/notes/Empty'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {hasRoom, profileChanges} from '@/lib/shop/shop-profile/form'
import type {StoreProfile} from '@/lib/trade/api/types'
import {EditorLoading} from '@/screens/shop/ListingEditor/pieces'
import {startBusiness} from '@/state/business/pill/start'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useShopRead} from '@/state/shop/useShopRead'
import {Fields} from './Fields'
import {Logo, useLogo} from './Logo'
import {discard, typed, useForm} from './typed'
import {useSaveProfile} from './useSaveProfile'
import {WebStoreDoors} from './WebStoreDoors'

export function ShopProfileBody() {
  const {t} = useLingui()
  const {store, error, retry} = useShopRead()
  // The key mounts a new form for another seller, so state such as the refused number doesn't
  // carry over. A store at hand also wins over an error, which keeps the form on screen.
  if (store) return <Form key={store.sellerDid} store={store} />
  // Null is an answer, namely that there is no shop. A store that is still undefined goes on to
  // the loader or the error below.
  if (store === null) {
    const open = {label: t`Open a shop`, onPress: () => startBusiness('shop-profile')}
    return (
      <Empty
        page
        icon={Bag}
        sentence={t`You have no shop yet. A few answers are enough to open one.`}
        action={{...open, primary: true}}
      />
    )
  }
  if (!error) return <EditorLoading />
  return <LoadError message={cleanError(error)} onRetry={retry} />
}

function Form({store}: {store: StoreProfile}) {
  const {t, i18n} = useLingui()
  const navigation = useNavigationDeduped()
  const {base, form} = useForm(store)
  // Compared with `base`, the record the draft was started from, and not with the newest `store`.
  // A change that somebody else made meanwhile is thus not taken for an edit made here.
  const {changes, problem} = profileChanges(base, form, i18n.locale)
  // A problem counts as an edit even when `changes` is empty. Otherwise the save button would stay
  // disabled, and the refusal that explains the problem could not be reached.
  const isDirty = problem !== null || Object.keys(changes).length > 0
  const logo = useLogo(store)
  const {save, isBusy, isRefused} = useSaveProfile({changes, problem, form})
  const bottom = useBottomBarOffset(32)
  const whileSaving = useWhileSaving()
  // `discard` is handed over because unmounting alone would leave the draft in `typed`, and it
  // would be back at the next visit.
  useLeave(isDirty, discard, isBusy ? whileSaving : undefined)
  // Drops a draft that differs from its base only in ways `profileChanges` doesn't count. The
  // identity check spares a draft written after the last render, and without any draft it fails,
  // so nothing is discarded.
  const forgetSpaces = useEffectEvent(() => {
    if (!isDirty && typed.get()?.form === form) discard()
  })
  // The empty list ties the cleanup to unmounting and not to every edit. The effect event still
  // sees the latest `isDirty` and `form`, where a plain closure would keep those of the first
  // render.
  useEffect(() => () => forgetSpaces(), [])
  return (
    <Layout.KeyboardAwareContent
      contentContainerStyle={[a.px_lg, a.pt_lg, a.gap_2xl, {paddingBottom: bottom}]}
    >
      <Logo name={store.storeName} address={form.logoUrl} logo={logo} />
      <Fields store={store} form={form} hasWrongPhone={isRefused && problem === 'whatsapp'} />
      <SendButton
        testID="shopProfileSave"
        label={t`Save`}
        isBusy={isBusy}
        disabled={!isDirty || logo.isBusy || !hasRoom(changes)}
        onPress={save}
      />
      <Surface>
        <Row
          testID="to-TeamRoom"
          icon={Group}
          title={t`Team`}
          chevron
          onPress={() => navigation.navigate('TeamRoom')}
        />
        <Row
          testID="to-Analytics"
          icon={Trend}
          title={t`Figures`}
          chevron
          onPress={() => navigation.navigate('Analytics')}
        />
      </Surface>
      <WebStoreDoors />
    </Layout.KeyboardAwareContent>
  )
}
