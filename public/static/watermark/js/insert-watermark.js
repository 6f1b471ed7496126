// Run by the page that shows a spreadsheet, which is none of the app's. It reads `scriptConfig`:
// {show, type: "1" picture | "2" text, text, imgSrc, opacityImg, opacityText (transparency in percent)}.
(function () {
  var lastTime = 0

  /** Two ids of the same millisecond differ. */
  function shortId() {
    lastTime = Math.max(Date.now(), lastTime + 1)
    return lastTime.toString(36).toUpperCase()
  }

  var opacityOf = function (transparency) { return (100 - transparency) / 100 }

  function SheetWatermark(container, covered, config) {
    this.container = container
    this.covered = covered
    this.config = config
    this.element = document.createElement('div')
    this.className = 'watermark-for-excel-' + shortId()
  }

  SheetWatermark.prototype = {
    draw: function () {
      this.reset()
      if (this.config.type === '1') this.drawImage()
      else if (this.config.type === '2') this.drawText()
    },

    reset: function () {
      if (this.element.parentNode) this.element.parentNode.removeChild(this.element)
    },

    mount: function () {
      var container = document.querySelector(this.container)
      if (!container) return
      container.style.position = 'relative'
      this.element.className = this.className
      container.appendChild(this.element)
    },

    /** The sheet on show when it is called: a picture may arrive after a change of sheets. */
    cover: function (style) {
      var table = document.querySelector(this.covered)
      if (!table) return
      this.element.style.cssText = 'position:absolute;top:0;pointer-events:none;' + style
      this.element.style.width = table.offsetWidth + 'px'
      this.element.style.height = table.offsetHeight + 'px'
      this.mount()
    },

    /** Painted once and repeated as a background, so that it isn't loaded for every copy. */
    drawImage: function () {
      var self = this
      var image = new Image()
      image.crossOrigin = 'anonymous'
      image.onload = function () {
        var canvas = document.createElement('canvas')
        canvas.width = canvas.height = 170
        var context = canvas.getContext('2d')
        context.rotate(-45 * Math.PI / 180)
        context.translate(0, 80)
        context.drawImage(image, 0, 0, 80, 80)
        self.cover('left:0;opacity:' + opacityOf(self.config.opacityImg) + ';background-image:url(' + canvas.toDataURL('image/png') + ')')
      }
      image.src = this.config.imgSrc
    },

    drawText: function () {
      this.element.textContent = ''
      for (var count = 0; count < 300; count++) {
        var text = document.createElement('p')
        text.textContent = this.config.text
        text.style.cssText = 'display:inline-block;margin:20px 40px;-webkit-transform:rotate(-45deg);transform:rotate(-45deg)'
        this.element.appendChild(text)
      }
      this.cover('bottom:0;z-index:999;color:#000;overflow:hidden;opacity:' + opacityOf(this.config.opacityText))
    },
  }

  var config = window.scriptConfig
  if (!config || config.show !== true) return
  var watermark = new SheetWatermark('.cur', '.cur table', config)
  watermark.draw()
  var tabs = document.querySelector('.tab-nav')
  // The page changes the sheet in its own handler, which may run later.
  if (tabs) tabs.addEventListener('click', function () { setTimeout(function () { watermark.draw() }) })
})()
