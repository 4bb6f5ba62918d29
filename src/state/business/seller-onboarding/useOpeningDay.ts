import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useRef, useState} from 'react'
import {createOnce} from '@/base/once'
import type {Ledger} from '@/lib/business/api/seller-onboarding'
import {hasShop} from '@/lib/business/shop-project'
import type {StoreProfile} from '@/lib/trade/api/types'
import {type AgeRefusal, ageRefusalOf} from '@/state/age/dob-gate'
import {OF_A_PROJECT, RQKEY_PROJECTS} from '@/state/business/queries/keys'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {leaveOpeningDay, openShop} from '@/state/business/seller-onboarding/progress'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {AFTER_A_SALE} from '@/state/orders/queries/after-sale'
import {useSession} from '@/state/session'
import {becomeSeller} from '@/state/shell/preferences/seller-record'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {surelyMade} from '@/state/trade/queries/sure'

export interface Opening {
  status: 'pending' | 'done' | 'failed'
  ledger?: Ledger
  ageRefusal?: AgeRefusal | null
}

type Opened = Pick<Opening, 'ledger'>

const PENDING: Opening = {status: 'pending'}

/** Opens the shop as the screen opens. Whoever leaves before the answer finds nothing changed here. */
export function useOpeningDay(shopName: string, fallbackName: string) {
  const queryClient = useQueryClient()
  const did = useSession().currentAccount?.did
  const {refetch: readProjects} = useProjectsQuery()
  const {refetch: readStore} = useOwnStoreQuery()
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
    // A shop is a business, too, and stands among those of others.
    await refresh(queryClient, [...OF_A_PROJECT, ...AFTER_A_SALE])
  }
  /** The shop may be open although nobody heard so. What was made with it is not known then. */
  const findOpen = async (): Promise<Opened | undefined> => {
    const [projects, store] = await Promise.all([readProjects(), readStore()])
    return hasShop(projects.data, store.data?.storeName) ? {} : undefined
  }
  const run = async () => {
    setOpening(PENDING)
    try {
      const {ledger} = await surelyMade<Opened, Opened>(openShop, findOpen)
      if (!visit.current.isOpen) return
      visit.current.isDone = true
      setOpening({status: 'done', ledger})
    } catch (error) {
      // Whoever goes back is told there that it is open.
      void refresh(queryClient, [RQKEY_PROJECTS, KEYS.storeProfile])
      if (visit.current.isOpen) setOpening({status: 'failed', ageRefusal: ageRefusalOf(error)})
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
