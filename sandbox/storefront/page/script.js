// Runs in the visitor's browser.
{
  const look = document.documentElement.style
  const onMessage = ({data}) => {
    let message = data
    try {
      // An object is taken as it comes and text is parsed first; text that is not JSON ends the
      // handler without an error.
      if (typeof data === 'string') message = JSON.parse(data)
    } catch {
      return
    }
    if (message?.type !== 'studio:update-css-vars') return
    for (const [name, value] of Object.entries(message.vars ?? {})) {
      if (name.startsWith('--store-')) look.setProperty(name, String(value))
    }
  }
  // An app's own view speaks to the document, a page around this one to the window.
  window.addEventListener('message', onMessage)
  document.addEventListener('message', onMessage)

  for (const list of document.querySelectorAll('[role=tablist]')) {
    const tabs = [...list.children]
    const panels = [...list.parentElement.querySelectorAll('[role=tabpanel]')]
    const choose = chosen => {
      tabs.forEach((tab, at) => {
        tab.setAttribute('aria-selected', String(at === chosen))
        tab.tabIndex = at === chosen ? 0 : -1
        // Tabs and panels are paired by position alone, so the markup has to list both in the same
        // order.
        panels[at].hidden = at !== chosen
      })
    }
    tabs.forEach((tab, at) => {
      tab.addEventListener('click', () => choose(at))
    })
    list.addEventListener('keydown', ({key}) => {
      if (key !== 'ArrowLeft' && key !== 'ArrowRight') return
      // Where the page runs from right to left the next tab lies to the left, so there ArrowLeft
      // moves on and ArrowRight goes back.
      const isOn = (key === 'ArrowRight') === (getComputedStyle(list).direction === 'ltr')
      // Adding the length keeps the sum from falling below zero: back from the first of three tabs
      // is (0 - 1 + 3) % 3 = 2, the last one.
      const next =
        (tabs.indexOf(document.activeElement) + (isOn ? 1 : -1) + tabs.length) % tabs.length
      choose(next)
      tabs[next].focus()
    })
  }
}
