import {useLingui} from '@lingui/react/macro'
import {LoadError} from '@/components/List/LoadError'
import {Empty} from '@/components/notes/Empty'
import {ItemRow, SheetBody, SheetGroup} from '@/components/sheet-tiles/rows'
import {Loading} from '@/components/studio-kit/Loading'
import {moneyText} from '@/components/studio-kit/Money'
import {type CatalogItem, useCatalogItems} from '@/state/shop/catalogue'
import {ListPage} from './frames'
import type {PageContext} from './SellerPages'

const itemTone = (status: string) => (status === 'active' ? 'positive' : 'muted')

/** Everything that the shop offers: things first, then what can be booked. */
export function CatalogAllPage({ctx, depth}: {ctx: PageContext; depth: number}) {
  const {t, i18n} = useLingui()
  const {products, services, total, isLoading, isError, refetch, readOn} = useCatalogItems()
  const rowOf = ({kind, id, picture, title, price, currency, status}: CatalogItem) => (
    <ItemRow
      key={`${kind}-${id}`}
      picture={picture}
      label={title}
      price={
        price === null
          ? t`On request`
          : price === 0
            ? t`Free`
            : moneyText(price, currency, i18n.locale).shown
      }
      tone={itemTone(status)}
      hint={
        kind === 'product' ? t`Opens the product to change it` : t`Opens the service to change it`
      }
      onPress={() =>
        kind === 'product'
          ? ctx.openScreen('EditProduct', {productId: id})
          : ctx.openScreen('EditService', {serviceId: id})
      }
    />
  )
  return (
    <ListPage title={t`Everything you offer`} depth={depth} ctx={ctx} onEndReached={readOn}>
      <SheetBody>
        <SheetGroup title={t`Products`}>{products.map(rowOf)}</SheetGroup>
        <SheetGroup title={t`Services`}>{services.map(rowOf)}</SheetGroup>
        {isLoading && !total && <Loading rows={6} leading="thumb" />}
        {isError && (
          <LoadError
            variant="row"
            sentence={t`Some of your things could not be loaded.`}
            onRetry={() => void refetch()}
          />
        )}
        {!total && !isLoading && !isError && (
          <Empty sentence={t`Nothing is on offer in your shop yet.`} />
        )}
      </SheetBody>
    </ListPage>
  )
}
