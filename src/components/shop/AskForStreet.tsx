import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Seller} from '@/lib/orders/goods'
import {PLACE_MAX} from '@/lib/shop/limits'
import {isolated} from '@/lib/strings/text'
import {useProjectStoreQuery} from '@/state/business/queries/projects'
import {useSession} from '@/state/session'
import {useWay} from '@/state/shop/house'
import {useStoreProfileQuery} from '@/state/shop/queries/store'

interface Props extends Pick<Seller, 'projectId'> {
  /** As it was typed. Nobody else reads it until the form around it is sent, which gives it to the shop. */
  street: string
  onChange: (street: string) => void
}

/**
 * Stands beside a choice that brings people to the seller, and tells where they are sent. As long as that is a town alone,
 * it asks for the street.
 */
export function AskForStreet({projectId, street, onChange}: Props) {
  const {t} = useLingui()
  const {textStart} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  const {did = '', handle} = useSession().currentAccount ?? {}
  const {data: first} = useStoreProfileQuery(did, !projectId)
  const {data: another} = useProjectStoreQuery(projectId)
  const shop = (projectId ? another : first) ?? undefined
  const own = {sellerDid: did, sellerHandle: handle, projectId}
  const way = useWay(own, {name: shop?.storeName, shop})
  // Whoever sells for the first time has no shop yet that could keep it.
  const isKnown = !!way && shop?.storeName !== undefined
  // What waits since before the shop had a street is not given to it any more.
  if (isKnown ? !way.spot : street) {
    return (
      <Field
        testID="askForStreet"
        label={t`Street and number`}
        optional
        helper={t`Everybody who looks at your shop can read this. Without it, people know only the town.`}
        maxLength={PLACE_MAX}
        value={street}
        onChangeText={onChange}
      />
    )
  }
  const label = isKnown && way.spot?.label
  if (!label) return null
  const place = isolated(label)
  return (
    <Text style={[a.text_sm, a.leading_snug, textStart, text_contrast_medium]}>
      {t`People come to ${place}.`}
    </Text>
  )
}
