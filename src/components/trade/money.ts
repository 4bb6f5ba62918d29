export {writePrice as money} from '@/lib/currency/currency'
