import {createStore} from '@/base/store'

/** A modal, which is opened by name. Each name's own fields are its view's properties. */
export interface ModalRecord {
  name: string
  [field: string]: unknown
}

/** In the order of opening: the last is the one that shows. */
const stack = createStore<readonly ModalRecord[]>([])

export function openModal(modal: ModalRecord) {
  // A copy: the same record can lie in the stack twice.
  stack.set(modals => [...modals, {...modal}])
}

/**
 * Takes away the top one, or just the one that is meant: a sheet that reports its end twice must not
 * take the modal below with it. Tells whether there was one.
 */
export function closeModal(modal = stack.get().at(-1)): boolean {
  const open = stack.get()
  stack.set(open.filter(other => other !== modal))
  return stack.get().length < open.length
}

export function closeAllModals() {
  if (stack.get().length) stack.set([])
}

const controls = {openModal, closeModal: () => closeModal(), closeAllModals}
export const useModalControls = () => controls

export function useModals(): {isModalActive: boolean; activeModals: readonly ModalRecord[]} {
  const activeModals = stack.useValue()
  return {isModalActive: activeModals.length > 0, activeModals}
}
