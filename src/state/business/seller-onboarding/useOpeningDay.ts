import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useRef, useState} from 'react'
import {createOnce} from '@/base/once'
import type {Ledger} from '@/lib/business/api/seller-onboarding'
import type {StoreProfile} from '@/lib/trade/api/types'
import {isShopAgeRefusal} from '@/state/age/dob-gate'
import {RQKEY_PROJECTS} from '@/state/business/queries/keys'
import {leaveOpeningDay, openShop} from '@/state/business/seller-onboarding/progress'
import {useSession} from '@/state/session'
import {becomeSeller} from '@/state/shell/preferences/seller-record'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'

export interface Opening {
  status: 'pending' | 'done' | 'failed'
  ledger?: Ledger
  /** Only adults can sell, or the date of birth was not told. */
  isAgeRefused?: boolean
}

const PENDING: Opening = {status: 'pending'}

/** Opens the shop as the screen opens. Whoever leaves before the answer finds nothing changed here. */
export function useOpeningDay(shopName: string, fallbackName: string) {
  const queryClient = useQueryClient()
  const did = useSession().currentAccount?.did
  const [opening, setOpening] = useState<Opening>(PENDING)
  const visit = useRef({isOpen: false, isDone: false})

  const keep = async () => {
    await becomeSeller()
    if (did) {
      queryClient.setQueryData<StoreProfile>([KEYS.storeProfile, did], now => ({
        ...now,
        storeName: shopName || now?.storeName || fallbackName,
      }))
    }
    const touched = [[KEYS.storeProfile], [KEYS.sellerProducts], [KEYS.salesSummary]]
    // A shop is a business, too, and stands among those of others.
    const others = [RQKEY_PROJECTS, ['shops'], ['services']]
    await Promise.allSettled(
      [...touched, ...others].map(queryKey => queryClient.invalidateQueries({queryKey})),
    )
  }
  const run = async () => {
    setOpening(PENDING)
    try {
      const {ledger} = await openShop()
      if (!visit.current.isOpen) return
      visit.current.isDone = true
      setOpening({status: 'done', ledger})
    } catch (error) {
      if (visit.current.isOpen)
        setOpening({status: 'failed', isAgeRefused: isShopAgeRefusal(error)})
      return
    }
    await keep()
  }
  const [once] = useState(() => createOnce((act: () => Promise<void>) => act()))
  const start = () => void once(run)
  useEffect(() => {
    visit.current.isOpen = true
    start()
    return () => {
      visit.current.isOpen = false
      leaveOpeningDay(visit.current.isDone)
    }
  }, [])
  return {...opening, retry: start}
}
