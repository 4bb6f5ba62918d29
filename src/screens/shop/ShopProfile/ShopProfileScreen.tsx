import {useLingui} from '@lingui/react/macro'
import * as Layout from '@/components/Layout'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {ShopProfileBody} from './ShopProfileBody'

/** The public face of the own shop, and the doors to its web store. */
export function ShopProfileScreen() {
  const {t} = useLingui()
  return (
    <StudioScreen testID="v1ShopProfile">
      <Layout.ViewHeader title={t`Shop settings`} />
      <ShopProfileBody />
    </StudioScreen>
  )
}
