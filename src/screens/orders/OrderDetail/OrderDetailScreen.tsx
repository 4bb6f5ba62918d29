import type {ScreenProps} from '@/state/shell/navigation/params'
import {FullOrderDetailScreen} from './FullOrderDetailScreen'

export const OrderDetailScreen = ({route}: ScreenProps<'OrderDetail'>) => (
  <FullOrderDetailScreen orderId={route.params.orderId} />
)
