import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {useOnce} from '@/base/useOnce'
import {useReading} from '@/components/kit/reading'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import type {Seller} from '@/lib/orders/goods'
import {PLACE_MAX} from '@/lib/shop/limits'
import {isolated} from '@/lib/strings/text'
import {useSession} from '@/state/session'
import {useHouse, useWay} from '@/state/shop/house'
import {useStoreProfileQuery, useUpdateStoreProfileMutation} from '@/state/shop/queries/store'

/**
 * Stands beside a choice that brings people to the seller, and tells where they are sent. As long as that is a town alone,
 * it asks for the street, and sends what is typed when the field is left.
 */
export function AskForStreet({projectId}: Pick<Seller, 'projectId'>) {
  const {t} = useLingui()
  const {textStart} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  const {did = '', handle} = useSession().currentAccount ?? {}
  const own = {sellerDid: did, sellerHandle: handle, projectId}
  const {data: store} = useStoreProfileQuery(did)
  const house = useHouse(own, store)
  const way = useWay(own, house)
  const {mutateAsync: save} = useUpdateStoreProfileMutation()
  const [street, setStreet] = useState('')
  const {once} = useOnce()

  const send = async () => {
    const address = street.trim()
    if (!address) return
    try {
      // The first shop is that of the account.
      await save({address, ...(house.shop !== store && {projectId})})
      setStreet('')
    } catch (error) {
      Toast.showError(error)
    }
  }
  const leave = () => void once(send)
  // A page can close under a field that still has the cursor.
  const leaveOpen = useEffectEvent(leave)
  useEffect(() => () => leaveOpen(), [])
  // Whoever sells for the first time has no shop yet that could keep it.
  if (!way || store?.storeName === undefined) return null
  if (way.spot) {
    const place = isolated(way.words)
    return (
      <Text style={[a.text_sm, a.leading_snug, textStart, text_contrast_medium]}>
        {t`People come to ${place}.`}
      </Text>
    )
  }
  return (
    <Field
      testID="askForStreet"
      label={t`Street and number`}
      optional
      helper={t`People who come to you read it. Without it they know only the town.`}
      maxLength={PLACE_MAX}
      value={street}
      onChangeText={setStreet}
      onBlur={leave}
    />
  )
}
