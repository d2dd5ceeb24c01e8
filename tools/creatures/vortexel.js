const {put,area,mark,line,part,eyes,eye,disc,mouths,sharp,creature}=require('./kit');
const gear=(x,y,R)=>{const p=[];for(let i=0;i<8;i++)for(const[q,k]of[[0,.74],[.15,1],[.45,1],[.6,.74]]){const a=(i+q)/8*2*Math.PI;p.push({x:x+Math.cos(a)*R*k,y:y+Math.sin(a)*R*k,c:1})}return area('c10',{of:p,holes:[disc(x,y,-R*.3,R*.3)]},'',{shade:8,w:7})};
const screw=(x,y,t)=>area('c4',put('-9,-20! 9,-20! 7,40! 0,58! -7,40!',x,y,1,1,t),'',{shade:0,w:6})+area('c4',put('-24,-40! 24,-40! 20,-18! -20,-18!',x,y,1,1,t),'',{shade:5,w:6})+line(5,put('-8,-2 9,4',x,y,1,1,t),put('-8,14 8,20',x,y,1,1,t));
const spring=(x,y)=>line(8,...[0,1,2,3].map(i=>[{x:x-22,y:y+i*18},{x,y:y+i*18+12},{x:x+22,y:y+i*18},{x:x,y:y+i*18-4}]));
const gills=(n,x,f)=>part(n,x,270,'Head',...[[-34,1],[4,1.15],[40,.95]].map(([t,k])=>area('c11',put('0,-16 50,-34 100,-30 130,-60! 140,-20 110,6! 60,10 0,16',x,270,f*k,k,t*f),'',{shade:8})));
// A spinning top: the lower it gets, the faster.
const top=b=>part('Body',330,640,'Figure',area('c9','180,440 250,400 410,400 480,440 500,500 450,560 400,620 360,690 330,760! 300,690 260,620 210,560 160,500',
  mark('c3','150,480! 330,530 510,470! 500,520 330,580 160,530!','190,560! 330,610 460,560! 430,600 330,650 230,600!','260,640! 330,676 400,640! 370,690 330,706 290,690!')+mark('c2','180,440 330,480 480,436! 440,400! 220,400!'),{shade:26}));
const view=b=>()=>{const o={slant:.08,open:.94,iris:'#e0508a',dark:'#2a1030',glint:'#ffd0e8',brow:.8};return[
  part('WingRight',330,500,'Body',gear(b?100:570,430,62),spring(b?70:610,540)),
  top(b),gills('EarRight',438,1),gills('EarLeft',222,-1),
  part('Head',330,430,'Body',area('c9','176,310 200,216 330,170 460,216 484,310 440,400 330,436 220,400',b?mark('c3',disc(300,230,20,14),disc(380,260,26,18),disc(320,310,16,11)):mark('c2','190,350 240,316 330,324 420,316 470,350 420,440 240,440'),{shade:28,gloss:'206,280 226,236 266,208 244,244 226,286'})),
  ...(b?[eye(192,318,17,34,o)]:[...mouths(300,372,46,{two:0}),eyes([[244,306,27,34],[380,304,31,37]],o)]),
  part('WingLeft',330,500,'Body',screw(b?570:90,450,b?-24:24),gear(b?600:110,570,40))]};
creature({name:'Vortexel',note:'it took the clock apart; these are the parts that were left over.',colors:{c9:['#5a4a8a','#a894e0'],c2:'#e4dcff',c3:'#3a2a68',c4:'#b8b4c8',c10:['#d88a2a','#ffd06a'],c11:['#e0508a','#ff9ac0']},density:420,feet:[330,780],head:{},front:view(0),back:view(1)});
