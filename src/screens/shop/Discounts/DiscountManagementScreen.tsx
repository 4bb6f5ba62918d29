import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {AddRow} from '@/components/controls/AddRow'
import {MirvakAdd} from '@/components/icons/MirvakAdd'
import {Ticket_Stroke2_Corner0_Rounded as Ticket} from '@/components/icons/Ticket'
import {MirvakSheet} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import {ShortList} from '@/components/shop/seller-list/ShortList'
import {useRemove} from '@/components/shop/seller-list/useRemove'
import {HeadButton, StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen, useIsHosted} from '@/components/studio/StudioScreen/StudioScreen'
import type {Discount} from '@/lib/shop/api/discounts'
import {useDeleteDiscountMutation, useMyDiscountsQuery} from '@/state/shop/queries/discounts'
import {useRoomsBarEnabled} from '@/state/studio/rooms/chrome'
import {DiscountCard} from './DiscountCard'
import {DiscountForm} from './DiscountForm'
import {NewDiscountButton} from './NewDiscountButton'

/** The codes with which people buy for less. */
export function DiscountManagementScreen() {
  const {t} = useLingui()
  const isHosted = useIsHosted()
  const hasRoomsBar = useRoomsBarEnabled()
  const query = useMyDiscountsQuery(false)
  const [isOpen, setOpen] = useState(false)
  const [{saved, form}, setForm] = useState<{saved?: Discount; form: number}>({form: 0})
  const remove = useRemove(useDeleteDiscountMutation().mutateAsync)

  const open = (discount?: Discount) => {
    setForm({saved: discount, form: form + 1})
    setOpen(true)
  }
  const label = t`New discount code`
  const add = hasRoomsBar ? (
    <HeadButton
      icon={MirvakAdd}
      label={label}
      hint={t`Opens an empty form`}
      onPress={() => open()}
    />
  ) : (
    <NewDiscountButton onPress={() => open()} />
  )

  return (
    <StudioScreen testID="discounts">
      <StudioHead title={t`Discounts`} buttons={!isHosted && add} />
      <ShortList
        query={query}
        failure={t`Your discounts could not be loaded.`}
        top={isHosted && <AddRow testID="newDiscount" label={label} onPress={() => open()} />}
        empty={
          <Empty
            icon={Ticket}
            sentence={t`A code for your friends or for the holidays: whoever pays for your products from the basket types it in there, and pays less. Bookings and meals take none.`}
            action={{label, onPress: () => open(), primary: true}}
            page
          />
        }
      >
        {discount => (
          <DiscountCard
            discount={discount}
            onEdit={() => open(discount)}
            onDelete={() =>
              remove(discount.id, {
                title: t`Delete this code?`,
                message: t`${discount.code} no longer takes anything off.`,
                done: t`The code is deleted`,
                failed: t`The code could not be deleted.`,
              })
            }
          />
        )}
      </ShortList>
      <MirvakSheet
        open={isOpen}
        onClose={() => setOpen(false)}
        label={t`Discounts`}
        testID="discountSheet"
      >
        <DiscountForm key={form} saved={saved} onDone={() => setOpen(false)} />
      </MirvakSheet>
    </StudioScreen>
  )
}
