import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {ArrowOutOfBox_Stroke2_Corner0_Rounded as Share} from '@/components/icons/ArrowOutOfBox'
import {Lock_Stroke2_Corner0_Rounded as Lock} from '@/components/icons/Lock'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import type {PageProps} from '@/components/Pager/PagerItem'
import {PagerWithHeader} from '@/components/Pager/PagerWithHeader'
import {WatchHeader} from '@/components/Pager/WatchHeader'
import {useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {shareUrl} from '@/lib/links/share'
import {storeLinkUrl} from '@/lib/links/store'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useShutOut} from '@/state/people/useShutOut'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {AboutTab} from './AboutTab'
import {ProductsTab} from './ProductsTab'
import {ReviewsTab} from './ReviewsTab'
import {nameEnds, StoreHead, storeNameOf} from './StoreHead'
import {StoreSkeleton} from './StoreSkeleton'

/** The store of one seller. */
export function StoreScreen({route}: ScreenProps<'Store'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {sellerDid} = route.params
  const query = useStoreProfileQuery(sellerDid)
  const {data: profile} = useProfileQuery({did: sellerDid})
  const [isNameGone, setNameGone] = useState(false)
  const {data, error} = query
  // It names the seller's door and number, too.
  const isShutOut = !!useShutOut(sellerDid)
  const store = isShutOut ? undefined : data
  const handle = profile?.handle
  const name = store && storeNameOf(store, profile)
  return (
    <Layout.Screen testID="storeScreen" style={atoms.bg}>
      <Layout.ViewHeader
        title={isNameGone ? name : ''}
        renderButton={() =>
          store && (
            <Button
              label={t`Share`}
              size="small"
              variant="ghost"
              color="secondary"
              shape="round"
              onPress={() => void shareUrl(storeLinkUrl({...store, handle}), name)}
            >
              <ButtonIcon icon={Share} size="lg" />
            </Button>
          )
        }
      />
      {store ? (
        <PagerWithHeader
          testID="storeTabs"
          items={[t`Products`, t`Reviews`, t`About`]}
          isHeaderReady
          renderHeader={() => (
            <>
              <WatchHeader end={nameEnds(store)} onChange={setNameGone} />
              <StoreHead sellerDid={sellerDid} store={store} profile={profile} />
            </>
          )}
        >
          {[
            (page: PageProps) => <ProductsTab page={page} sellerDid={sellerDid} />,
            (page: PageProps) => <ReviewsTab page={page} sellerDid={sellerDid} />,
            (page: PageProps) => (
              <AboutTab page={page} store={store} handle={handle} source={query} />
            ),
          ]}
        </PagerWithHeader>
      ) : isShutOut ? (
        <LoadError icon={Lock} title={t`You have no access to this`} />
      ) : error ? (
        <LoadError message={cleanError(error)} onRetry={() => void query.refetch()} />
      ) : (
        <StoreSkeleton />
      )}
    </Layout.Screen>
  )
}
