const MARK = `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 72 72" preserveAspectRatio="xMidYMid slice">
  <path fill="#f0f2f4" d="M-99-99h270v270H-99z"/>
  <path fill="none" stroke="#cdd2d8" stroke-width="1.800" stroke-linejoin="round" d="M25 28h22v17H25zM25 42l7-7 5 5 3-3 7 6M40 33.500v.01"/>
</svg>`)}`

/** A picture that can't be had leaves a quiet ground with a mark in its place, on every page; so does one without address. */
export function markBrokenPictures() {
  document.documentElement.style.setProperty('--no-picture', `url("${MARK}")`)
  addEventListener(
    'error',
    ({ target }) => {
      if (target instanceof HTMLImageElement && target.src !== MARK) target.src = MARK
    },
    true,
  )
}
