import {useLingui} from '@lingui/react/macro'
import * as Dialog from '@/components/Dialog'
import {EditBig_Stroke2_Corner0_Rounded as Compose} from '@/components/icons/EditBig'
import {MirvakBox} from '@/components/shop/seller-list/MirvakBox'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {NEW_LISTING} from '@/lib/shop/listings/form'
import {isolated} from '@/lib/strings/text'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {openSellComposer} from '@/state/shop/seller/open-sell-composer'
import {useDraftStoreKey, useScopedProjectId} from '@/state/studio/rooms/scope'

interface Props {
  control: Dialog.DialogControl
  onClose: () => void
}

/** Where there are several shops: the one that gets what is added. */
function useNamedShop(projectId?: string) {
  const {data = []} = useProjectsQuery()
  const shops = data.filter(({store}) => store)
  const isMeant = ({id, store}: (typeof shops)[number]) =>
    projectId ? id === projectId : store?.kind === 'first'
  return shops.length > 1 ? shops.find(isMeant)?.title : undefined
}

/** The two ways to something new on sale. */
export function AddSheet({control, onClose}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const projectId = useDraftStoreKey(useScopedProjectId()) ?? undefined
  const shop = useNamedShop(projectId)
  const go = (way: () => void) => () => control.close(way)
  return (
    <Dialog.Outer control={control} onClose={onClose} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`Add something to sell`}>
        <Surface>
          <Row
            testID="addProduct"
            icon={MirvakBox}
            title={t`A product`}
            subtitle={
              shop
                ? t`Photos, a price, and it is in ${isolated(shop)}`
                : t`Photos, a price, and it is in your shop`
            }
            subtitleLines="all"
            chevron
            onPress={go(() =>
              navigation.navigate('EditProduct', {productId: NEW_LISTING, projectId}),
            )}
          />
          <Row
            testID="addWithPost"
            icon={Compose}
            title={t`With a post`}
            subtitle={t`For files, too. Your followers see it at once`}
            subtitleLines="all"
            chevron
            onPress={go(() => openSellComposer('product', {projectId}))}
          />
        </Surface>
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}
