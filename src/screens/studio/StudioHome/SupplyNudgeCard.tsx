import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {ActionCardShape} from '@/components/studio/cockpit/shapes'
import {writePrice} from '@/lib/currency/currency'
import {storeLinkDisplay} from '@/lib/links/store'
import {buildSellablePostDraft} from '@/lib/shop/listings/texts'
import {readSupplyNudge} from '@/lib/studio/nudge'
import {useOpenComposer} from '@/state/composer/useOpenComposer'
import {useIsSeller, useOwnStoreQuery} from '@/state/money/queries/seller'
import {useSession} from '@/state/session'
import {useActOnBrief, useStudioBriefQuery} from '@/state/studio/brief'

/** Offers to write the post for something that no post has offered yet. */
export function SupplyNudgeCard() {
  const {t, i18n} = useLingui()
  const {rtl, inLine} = useReading()
  const handle = useSession().currentAccount?.handle
  const {data: store} = useOwnStoreQuery()
  const {data: items} = useStudioBriefQuery(useIsSeller())
  const act = useActOnBrief()
  const {openComposer} = useOpenComposer()
  const nudge = readSupplyNudge(items)
  if (!nudge) return null
  const {id, count, item} = nudge
  const price = item.price === null || !item.currency ? '' : writePrice(item.price, item.currency)
  const write = () => {
    const {storefrontCustomDomain, customDomain, storefrontSlug, storeName} = store ?? {}
    const storeLink = storeLinkDisplay({
      customDomain: storefrontCustomDomain || customDomain,
      storefrontSlug,
      handle,
    })
    const text = buildSellablePostDraft({
      _: i18n._.bind(i18n),
      item,
      storeLink,
      shopName: storeName,
    })
    act(id)
    openComposer({text, logContext: 'Studio'})
  }
  return (
    <View testID="supplyNudge">
      <ActionCardShape
        kind="action-item"
        title={t`Not posted yet`}
        badge={count > 1 ? t`${plural(count, {one: '# thing', other: '# things'})}` : undefined}
        text={inLine(item.title, price)}
        buttonLabel={t`Write the post`}
        onPress={write}
        isRTL={rtl}
      />
    </View>
  )
}
