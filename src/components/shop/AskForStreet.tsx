import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {createLastWish} from '@/base/last-wish'
import {useReading} from '@/components/kit/reading'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import type {Seller} from '@/lib/orders/goods'
import type {StoreInput} from '@/lib/shop/api/store'
import {PLACE_MAX} from '@/lib/shop/limits'
import {isolated} from '@/lib/strings/text'
import {useProjectStoreQuery} from '@/state/business/queries/projects'
import {useSession} from '@/state/session'
import {useWay} from '@/state/shop/house'
import {useStoreProfileQuery, useUpdateStoreProfileMutation} from '@/state/shop/queries/store'

interface Street {
  text: string
  /** What the shop was told last. */
  sent: string
}

/**
 * For the form around `AskForStreet`, which keeps what is typed there: whoever folds that part away and comes back can put
 * it right.
 */
export function useStreet() {
  const {mutateAsync: save} = useUpdateStoreProfileMutation()
  const [send] = useState(() => createLastWish(save))
  const [typed, type] = useState<Street>()
  return {typed, type, send}
}

interface Props extends Pick<Seller, 'projectId'> {
  street: ReturnType<typeof useStreet>
}

/**
 * Stands beside a choice that brings people to the seller, and tells where they are sent. As long as that is a town alone,
 * it asks for the street, and sends what is typed whenever the field is left.
 */
export function AskForStreet({projectId, street}: Props) {
  const {t} = useLingui()
  const {textStart} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  const {did = '', handle} = useSession().currentAccount ?? {}
  const {data: first} = useStoreProfileQuery(did, !projectId)
  const {data: another} = useProjectStoreQuery(projectId)
  const shop = (projectId ? another : first) ?? undefined
  const own = {sellerDid: did, sellerHandle: handle, projectId}
  const way = useWay(own, {name: shop?.storeName, shop})
  const {typed, type, send} = street
  const {text, sent} = typed ?? {text: '', sent: ''}
  // Whoever sells for the first time has no shop yet that could keep it.
  const isKnown = !!way && shop?.storeName !== undefined

  const leave = () => {
    const address = text.trim()
    if (address === sent) return
    type({text, sent: address})
    send({address: address || null, projectId} as StoreInput).catch(error => {
      type(now => now && {...now, sent})
      Toast.showError(error)
    })
  }
  // A page can close under a field that still has the cursor.
  const leaveOpen = useEffectEvent(leave)
  useEffect(() => () => leaveOpen(), [])
  if (typed || (isKnown && !way.spot)) {
    return (
      <Field
        testID="askForStreet"
        label={t`Street and number`}
        optional
        helper={t`Everybody who looks at your shop can read this. Without it, people know only the town.`}
        maxLength={PLACE_MAX}
        value={text}
        onChangeText={text => type(now => ({text, sent: now?.sent ?? ''}))}
        onBlur={leave}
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
