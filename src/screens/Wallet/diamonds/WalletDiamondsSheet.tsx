interface Props {
  open: boolean
  onClose: () => void
}

export function WalletDiamondsSheet(_: Props) {
  return null
}
